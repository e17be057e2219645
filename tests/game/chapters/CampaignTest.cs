/*
 * Gives chapter tests a logged-in player and short ways through the campaign. Win and WinStoryUpTo
 * report victories to the server by request, while PlayThrough starts a real battle and taps its
 * way to the page behind the result. The Add methods write stages, shops and events into the game
 * data, partly by changing rows that exist, so a test calls them before it opens the page that
 * shows them. Taps go to nodes that Reachable finds uncovered, and Settle then waits until the
 * pointer works again.
 */
using Tideward.Features.AbilityTest;
using Tideward.Features.Building;
using Tideward.Features.PersonalStory;
using Tideward.Features.TalentTower;
using Tideward.Features.Weekly;

namespace Tideward.Tests.Chapters;

/// <summary>A logged-in player, with ways to bring her far and to give her what later areas will have.</summary>
public abstract class CampaignTest : OnlineTest
{
    /// <summary>
    /// Boss has to be in the data already; the other stages here are defined by AddLaterContent.
    /// </summary>
    protected const int Boss = 10108, SecondArea = 20101, Dungeon = 9001, HardDungeon = 9002, Supplies = 9011, Weekly = 9021;
    protected const int ChallengeCoin = 1010, Lunch = 3010;
    protected const int Plenty = 5000;

    protected CampaignTest(bool skipTutorial = true)
        : base(skipTutorial)
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
    }

    protected static ChapterPage Page => OLUIPage.GetUIPage<ChapterPage>()!;

    protected static StageData Stage(int id) => DatasManager.Get<StageData>(id)!;

    /// <summary>A dungeon, a supply day, a weekly map and a bonus; and behind the boss a second area.</summary>
    protected static void AddLaterContent()
    {
        // The dungeon follows stage 4, the hard one waits for the dungeon through PreScene, and
        // the second area comes after the boss through ProcessID.
        var dungeon = Later(Dungeon, SceneType.PersonalDungeon);
        var hard = Later(HardDungeon, SceneType.PersonalDungeon);
        var next = Later(SecondArea, SceneType.StoryMission);
        dungeon.RegionMapLocation = 29;
        dungeon.AddBounty = [];
        hard.PreScene = Dungeon;
        next.AreaID = 2;
        next.AreaBlockID = 201;
        next.RegionMapLocation = 1;
        Define(dungeon, hard, next, Later(Supplies, SceneType.WeekdayDungeon), Later(Weekly, SceneType.WeeklyDungeon));
        Stage(4).FollowScene = [Dungeon];
        Stage(Boss).ProcessID = SecondArea;
        // Without a map, Win treats the boss as a single battle and skips deployment, entry and
        // completion of the stage.
        Stage(Boss).MapID = 0;

        var area = DatasManager.Get<AreaData>(2)!;
        area.RegionMap = "ChartStrandedBay";
        area.BlockID = [201];
        Define(new AreaBlockData { ID = 201, Name = "纜車站", Asset = "pier" });
        Define(new UnlockMissionData { ID = 3, StageID = Boss, AreaID = 2, AreaBlckID = 201 });
        // The later stages name this drop. It pays ten coins, exactly the price of one lunch in
        // the shop below.
        Define(new DropData { ID = 9000, Always = new[,] { { ChallengeCoin, 10 } } });
        int[] levels = [Dungeon, HardDungeon], week = [0, 1, 2, 3, 4, 5, 6];
        Define(new DungeonData { ID = 7, BossID = 13, DungeonStageGroup = levels, UnlockStageID = 4, DungeonShopID = 7 });
        Define(new ShopData { ShopID = 7, ItemID = Lunch, MoneyType = MoneyType.ChallengeCoin, Price = 10, IfDisplay = true });
        // Seven rows, each open on all seven days, so the supplies can be had whatever day the
        // test runs on.
        var supplies = week.Select(day => new DailyStageData
        {
            ID = day + 1,
            IntoTime = week,
            StageID = [Supplies],
            DailyChallenge = 1,
            DailyChallengeMax = 2,
        });
        DatasManager.ReceiveFromBaseDatas([supplies.ToArray()]);
        Define(
            new WeeklyMapData { ID = 1, AreaID = 1, RegionMapLocation = 25, WeeklyStageName = "晨會", BattleStageID = [Weekly] });
        Define(new WeeklyStageData
        {
            ID = Weekly,
            WeeklyStageID = Weekly,
            WeeklyStageName = "晨會",
            WeeklyMapLocation = 1,
            ChallengeNum = 3,
        });
        Define(
            new MapActivitiesData { ID = 1, ActivityName = "加班費", ActivityOpenContent = new[,] { { (int)UpTypes.Coin, 0.5f } } });

        static StageData Later(int id, SceneType kind) => new()
        {
            ID = id,
            Name = "試",
            SceneType = kind,
            SceneLevel = 1,
            AreaID = 1,
            AreaBlockID = 101,
            BattleID = [10111],
            Drop = 9000,
            SceneFunctionType = SceneFunctionType.LinkedDungeon,
            SceneFunctionPara = "7",
        };
    }

    /// <summary>Two events that are running, of which the first wants a higher level, and one that is over.</summary>
    protected static void AddEvents()
    {
        // Sorted behind the second event although its id is lower, so that order by Sort and order
        // by id can be told apart.
        var first = Event(1, "夏祭", ActivityListData.Current, sort: 9);
        (first.ActivityOpenLimitType, first.ActivityOpenLimitPara) = (ActivityListData.ByLevel, "20");
        var past = Event(3, "冬至", ActivityListData.Past, sort: 1);
        past.ActivityCloseTime = "2020-02-03 04:00:00";
        Define(Event(2, "海報展", ActivityListData.Current, sort: 1), first, past);
        OpenFeature("活动任务");

        static ActivityListData Event(int id, string name, int period, int sort) => new()
        {
            ID = id,
            ActivityType = new FestivalDoor().Event,
            ActivityType2 = period,
            Sort = sort,
            ActivityIcon = "icon_party-flags",
            ResourcesName = "isle_2",
            ActivityName = name,
            ActivityDesc = $"{name}的說明",
            ActivityOpenTime = "2020-01-01 00:00:00",
            ActivityCloseTime = "2999-01-01 00:00:00",
        };
    }

    protected static void OpenFeature(string remarks) => DataTools.GetOpenFunctionDataByStr(remarks)!.OpenCondition = 3;

    /// <summary>Tells the server of a win, without a battle.</summary>
    protected void Win(int stage) => Win(stage, stars: 0b111);

    protected void Win(int stage, byte stars)
    {
        // A stage with a map is a run: the squad is deployed and enters before the battle, and the
        // stage is completed after it. A stage without one is just the battle between.
        var hasMap = Stage(stage).MapID != 0;
        if (hasMap)
        {
            Do(ServerManager.QuickDeployBattleGroup(1));
            Do(ServerManager.EnterStage(stage));
        }

        Do(ServerManager.BattleStart(stage, Stage(stage).BattleID[0], 1));
        Do(ServerManager.BattleEnd(win: true, stars, []));
        if (hasMap)
            Do(ServerManager.StageComplete(isWin: true, stars, killEnemyCount: 0, stageDamage: 0, skillCount: 0));
    }

    protected void WinStoryUpTo(int stage)
    {
        // Asks for the next open stage in each round and wins it, so the stages before the goal
        // are won too. Does nothing if the goal is already reached, and relies on the goal lying
        // on that path.
        while (!DataTools.JudgeStageComplate(stage))
            Win(DataTools.GetMaxStage(isComplete: false)!.ID);
    }

    /// <summary>The whole story, plenty of every item, all pilots, and one of each piece: the longest lists that there are.</summary>
    protected void HaveEverything()
    {
        // The highest id is taken for the end of the story.
        WinStoryUpTo(DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission).Max(stage => stage.ID));
        Rehearse("newcomer");
        foreach (var item in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType != UsedGetType.GetPilot))
            Give(item.ID, Plenty);
        // Items that bring a pilot are left out of the plenty above and given once each.
        foreach (var pilot in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            Give(pilot.ID, 1);
        foreach (var piece in DatasManager.Gets<WidgetData>())
            Give(piece.ID, 1);
        foreach (var piece in Model.Widgets.Values)
            LocalUserStorage.RemoveProtoWidget(piece);
    }

    protected void Rehearse(string what, int first = 0, int second = 0) =>
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = what, I32_1 = first, I32_2 = second }));

    protected void Open(int stage)
    {
        OLUIPage.ShowPage<ChapterPage>(stage);
        Settle();
    }

    protected void Settle()
    {
        // The fixed wait comes first: right after a tap the pointer may still be enabled, and the
        // check would pass before anything has begun to move.
        Seconds(1.2f);
        Until(() => Pointer.Enabled, 20);
    }

    protected void Tap(string path)
    {
        // Waits for the node to be uncovered, not just to exist, so a tap can't land on a page
        // that is still leaving.
        Until(() => Reachable(path) is not null);
        Hand.Tap(Reachable(path)!);
        Settle();
    }

    /// <summary>From a stage's start to the page behind its result. The battle is declared won as soon as it runs.</summary>
    protected void PlayThrough()
    {
        // Before there is a battle the status is null, which also counts as not running, so the
        // screens ahead of it are tapped away here.
        while (Game.battle?.levelController.levelStatus != LevelStatus.Running)
            Proceed();
        Game.battle!.battleUI.Win();
        while (!OLUIPage.allPages.Any(page =>
            page is ChapterPage or WeekActivityPage or PersonalStoryPage or AbilityTestPage or WeeklyPage or TalentTowerPage
                or RecruitWidgetPage
            && page.isActive()))
            Proceed();
        Settle();
    }

    /// <summary>
    /// Several nodes can match a path. This takes the first that nothing covers, or null.
    /// </summary>
    protected static Node? Reachable(string path) =>
        ScreenQuery.Find(path).FirstOrDefault(box => ScreenQuery.Obstacle(box) is null)?.Node;

    private void Proceed()
    {
        // The limit is on the clock as a whole, not on one loop, and the texts on screen tell
        // where it hung.
        Assert.True(Clock.RealTime < 3600, $"Stuck at {string.Join(" | ", ScreenQuery.Texts())}");

        // The last one gives up a run on another map.
        string[] ways =
            ["RecruitShowUI/closeBtn", "baomu/close", "skipBtn", "startButton", "bgButton", "btn_next", "tapHint", "Btn01"];
        // The order is a ranking: the first reachable way is tapped, one per call. If there is
        // none, the call just lets 0.3 seconds pass and the caller's loop tries again.
        if (ways.Select(Reachable).OfType<Node>().FirstOrDefault() is { } way)
            Hand.Tap(way);
        Seconds(0.3f);
    }
}
