// The client's own rules, a class for each subject. This header only tells where they are: include the one that
// you need. Which of them has a function tells git grep -n IsOpenStore src/client/rules.
//
//   BattleForm      the condition and health with which a unit goes into a match
//   ClanRules       marks, helps and donations of clans, and errors that mean that the player is in none
//   ContentRules    titles, tickets, tiers, records of a match, colours of quests
//   EquipmentRules  gear: its tier, what it is made of, who needs it
//   GachaRules      what a draw can give, and what it costs now
//   InterfaceMarks  what was seen already: helps, offers, news
//   ItemRoutes      where an item can be got
//   OnAirTimes      when games and bets of the broadcast league are, and hot times
//   PotionPlans     which potions to use for a wanted gain
//   RewardDisplay   pictures of goods, their order, long lists cut short
//   RoomRules       measures, objects and workers of the personal room
//   SceneShortcuts  ways from quests, notices and offers to their screen
//   ScreenStyles    what screens do with their widgets again and again
//   SkillRules      which skills a unit has, can learn or raise
//   SquadRules      power of squads, who is in them, copies
//   StageOrder      which stage comes after which, and which are open
//   StatLimits      the highest values, and the colours by which values are judged
//   StoreRules      what stores and packages show, and for how much
//   TextChecks      names and messages that players write
//   TimeTexts       times as players read them
//   TournamentRivals  who waits in the next round of the tournament
//   UnitOrder       the order of lists of units, and which of them are shown
//   UnitStats       stats and growth of single units and coaches
#pragma once
