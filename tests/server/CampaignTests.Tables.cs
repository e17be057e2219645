/*
 * Builds the small set of data tables on which the campaign tests play. Stages are written with
 * only what sets them apart, then a loop fills in their common values, and the mission offers are
 * derived from them. The asserts of the tests count on these numbers, so a changed reward, limit
 * or id changes what they must expect.
 */
namespace Tideward.Tests;

// A campaign with one stage of each kind.
public partial class CampaignTests
{
    private static Array[] Tables()
    {
        StageData[] stages =
        [
            new() { ID = 1, NextScene = Map, FollowScene = [Guide, Unlock, BehindUnlock], FirstDrop = 1, AttackEXP = 500 },
            new() { ID = Map, MapID = 1 },
            new() { ID = Unlock, SceneType = SceneType.AreaUnlockMission, PreScene = Guide, NeedStars = 3 },
            new() { ID = BehindUnlock, AreaID = 2, AreaBlockID = 102 },
            new() { ID = Guide, SceneType = SceneType.GuideMission },
            new() { ID = Promotion, SceneType = SceneType.PromotionMission },
            new() { ID = Nightmare, SceneType = SceneType.PersonalDungeon, Drop = 2 },
            new() { ID = Monday, SceneType = SceneType.WeekdayDungeon },
            new() { ID = Weekly, SceneType = SceneType.WeeklyDungeon, PreScene = 1 },
            .. Enumerable.Range(Daily, 3).Select(id => new StageData { ID = id, SceneType = SceneType.DailyMission }),
            new() { ID = Urgent, SceneType = SceneType.UrgentBounty },
            .. Enumerable.Range(20, 5).Select(id => new StageData { ID = id, SceneType = SceneType.NormalBounty }),
        ];
        // Fills what the rows above leave out. An AreaID of 0 means unset and becomes area 1,
        // block 101, so BehindUnlock alone keeps its own area 2, block 102.
        foreach (var stage in stages)
        {
            stage.BattleID = [Battle];
            stage.RegionMapLocation = stage.ID;
            if (stage.AreaID == 0)
            {
                stage.AreaID = 1;
                stage.AreaBlockID = 101;
            }

            if (stage.SceneType == SceneType.None)
                stage.SceneType = SceneType.StoryMission;
        }

        // The last column weighs the entries: Gold at 0 is not drawn, so the test of a win can
        // count on OdaNotice.
        int[,] pool = { { Gold, 1, 0 }, { OdaNotice, 1, 5 } };
        // The piece has 1 part against 1,000,000 for nothing, so a start yields practically no
        // drop until the DropRate bonus below turns the odds.
        int[,] rare = { { Piece, 1, 1 }, { 0, 0, 1_000_000 } };
        // Both hold once the activity opens, 12 hours into a test: 0.1 on PlayerExp makes 4400 of
        // the 4000 that a battle gives.
        float[,] bonuses = { { (int)UpTypes.PlayerExp, 0.1f }, { (int)UpTypes.DropRate, 1e12f } };
        return
        [
            stages,
            new StartingKitData[] { new() { Pilots = [Mio], Goods = new[,] { { Diamonds, 300 } }, FirstStage = 1 } },
            new AreaData[] { new() { ID = 1, BlockID = [101] }, new() { ID = 2, BlockID = [102] } },
            new AreaBlockData[] { new() { ID = 101 }, new() { ID = 102 } },
            new BattleData[] { new() { ID = Battle, BattleValueType = BattleValueType.Fixed, ValueClassify = 1 } },
            new BattleValueData[] { new() { ValueClassify = 1, UserEXP = 4000, GirlEXP = 9_000_000, GoldReward = 100 } },
            new DropData[] { new() { ID = 1, Always = new[,] { { Piece, 1 } }, Pool = pool }, new() { ID = 2, Pool = rare } },
            new UnlockMissionData[] { new() { ID = 9, StageID = Unlock, AreaID = 2, AreaBlckID = 102 } },
            stages.Where(stage => stage.IsBounty() || stage.ID >= Urgent).Select(Offer).ToArray(),
            new UrgentMissionData[] { new() { UrgentMissionClear = 2, AppearProbability = 1 } },
            Enumerable.Range(1, 4).Select(Tier).ToArray(),
            new DungeonData[] { new() { DungeonStageGroup = [0, 0, 0, Nightmare] } },
            new DailyStageData[] { new() { IntoTime = [1], StageID = [Monday], DailyChallenge = 1, DailyChallengeMax = 3 } },
            new WeeklyMapData[] { new() { BattleStageID = [Weekly] } },
            new WeeklyStageData[] { new() { ID = Weekly, ChallengeNum = 1, ChallengeItem = [Diamonds, 200], DifficultyNum = 1 } },
            new WeeklyBossLevelData[] { new() { ID = 1 }, new() { ID = 2 } },
            new WeeklyBossGiftData[] { new() { WeeklyStageID = Weekly, BossLevel = 1, KillReward = [1012, 7] } },
            new MapActivitiesData[] { new() { ActivityOpenContent = bonuses, ActivityOpenTime = "2030-01-08 00:00" } },
        ];

        // The mission takes the id of its stage, which lets the tests use one number for both.
        static RandomMissionData Offer(StageData stage) => new() { ID = stage.ID, StageID = stage.ID, LimitTime = 30 };

        // Level 2 is the last under the first limit and names the promotion mission. The 500
        // AttackEXP of stage 1 far exceeds the 10 a level needs, so a single win runs into that
        // limit.
        static RandomMissionLevelData Tier(int level) => new()
        {
            ID = level,
            UpgradeExp = 10,
            LevelLimit = level <= 2 ? 2 : 4,
            PromotionMissionID = level == 2 ? Promotion : 0,
        };
    }
}
