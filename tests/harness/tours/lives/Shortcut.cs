using Tideward.Features.Harbour;
using Tideward.Map;

namespace Tideward.Harness.Tours;

/// <summary>
/// Brings a player forward without her playing: the real server is told of wins with all stars, gives goods, or skips hours.
/// </summary>
internal sealed class Shortcut(TourClock clock)
{
    private const int Team = 1;
    private const byte AllStars = 0b111;
    private const float AnswerSeconds = 20;

    /// <summary>When a feature is open from the start.</summary>
    private const int Always = 3;

    /// <summary>In percent, by the pilots' places.</summary>
    private static readonly int[] LifeAfterAHardFight = [100, 60, 0, 35];

    /// <summary>Wins the story as far as this stage; a stage of another kind, once.</summary>
    public void Win(int stageId)
    {
        var stage = DatasManager.TryGet1<StageData>(stageId) ?? throw new TourFailure("there is no such stage");
        if (stage.SceneType != SceneType.StoryMission)
            Report(stage);
        while (stage.SceneType == SceneType.StoryMission && !DataTools.JudgeStageComplate(stageId))
            Report(DataTools.GetMaxStage(isComplete: false)!);
    }

    public void Give(int goods, int count, WidgetQualityType quality = default) =>
        Order(new() { Str_1 = "give", I32_1 = goods, I32_2 = count, I32_3 = (int)quality });

    /// <summary>The base opens as if it had been repaired and raised to this level, and its door with it.</summary>
    public void OpenHarbour(int level = 1)
    {
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Base)!.OpenCondition = Always;
        Order(new() { Str_1 = "harbour", I32_1 = level });
    }

    /// <summary>
    /// The whole crew comes, and is posted to the rooms of the base as far as there is space. The next time they go to other
    /// rooms.
    /// </summary>
    public void FillHarbour()
    {
        foreach (var pilot in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            Give(pilot.ID, 1);
        Ask(ServerManager.GetMCVInfo());
        var rooms = DataCenter.Data.MCVRoomsDic.Values.OrderBy(room => room.RoomPos).ToList();
        if (rooms.Exists(room => room.DispatchedGirls.Count > 0))
            rooms.Reverse();
        foreach (var room in rooms.Where(room => room.DispatchedGirls.Count > 0))
            Ask(ServerManager.MCVDispatchGirl(room.RoomPos, []));
        foreach (var room in rooms)
        {
            var places = room.LevelRow()?.GirlNumLimit ?? 0;
            int[] crew = [.. BaseCarManager.GetGirlListIsFree().Take(places).Select(pilot => pilot.Id)];
            if (crew.Length > 0)
                Ask(ServerManager.MCVDispatchGirl(room.RoomPos, crew));
        }
    }

    /// <summary>Pilots who are in no team form the empty ones, the strongest first.</summary>
    public void FillTeams()
    {
        foreach (var team in DataCenter.Data.BattleGroup.Values.Where(team => team.Id <= DataCenter.FightingTeams)
            .Where(team => team.WidgetGroups.TrueForAll(mecha => mecha == "")).OrderBy(team => team.Id).ToList())
        {
            string[] idle = [.. DataCenter.Data.Girls.Values.Where(pilot =>
                    DataCenter.Data.WidgetGroup.GetValueOrDefault(pilot.WidgetGroupId) is { BattleGroupId: 0 })
                .OrderByDescending(pilot => DataTools.CombatEffectivenessValue([pilot.Id])).Take(DataCenter.TeamPlaces)
                .Select(pilot => pilot.WidgetGroupId)];
            if (idle.Length > 0)
                Ask(ServerManager.AutoDeployBattleGroup(team.Id, idle));
        }
    }

    public void OpenMap(int stageId)
    {
        var stage = DatasManager.TryGet1<StageData>(stageId) ?? throw new TourFailure("there is no such stage");
        Order(new() { Str_1 = "area", I32_1 = stage.AreaID });
        if (stage.SceneType == SceneType.GuideMission)
            Order(new() { Str_1 = "mission", I32_1 = stage.ID });

        // A run on another map is ended without a question.
        UICommonData.stageId = stage.ID;
        OLUIPage.ShowPage<MapInfoPage>();
    }

    public void SkipHours(float hours) => Skip(new() { Str_1 = "later", I32_1 = (int)MathF.Round(hours * 60) });

    /// <summary>To the same hour of the next such day.</summary>
    public void SkipTo(int month, int day) => Skip(new() { Str_1 = "date", I32_1 = month, I32_2 = day });

    public void BeNewcomer() => Order(new() { Str_1 = "newcomer" });

    /// <summary>The game hears of the new time, and of what has fallen due, by a ping.</summary>
    private void Skip(RequestOperation order)
    {
        Order(order);
        Ask(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
    }

    private void Order(RequestOperation order)
    {
        order.OpCode = OperationCode.Gm;
        Ask(ServerManager.Request(order));
    }

    private void Report(StageData stage)
    {
        if (FestivalTower.FloorWith(stage.ID) is { } floor)
        {
            Ask(ServerManager.TowerBattleStart(floor.Tier, stage.ID, stage.BattleID[0], Team));
            Ask(ServerManager.TowerBattleEnd(win: true, AllStars, []));
            return;
        }

        if (DataCenter.Data.protoTalentTowerDic.Values.FirstOrDefault(tower => tower.Floor?.StageId == stage.ID) is { } climbed)
        {
            WinHard(climbed, stage);
            return;
        }

        if (stage.MapID != 0)
        {
            Ask(ServerManager.QuickDeployBattleGroup(1));
            Ask(ServerManager.EnterStage(stage.ID));
        }

        Ask(ServerManager.BattleStart(stage.ID, stage.BattleID[0], Team));
        Ask(ServerManager.BattleEnd(win: true, AllStars, []));
        if (stage.MapID != 0)
            Ask(ServerManager.StageComplete(isWin: true, AllStars, killEnemyCount: 0, stageDamage: 0, skillCount: 0));
    }

    /// <summary>A floor of a salt tower, from which the player's pilots come back with the wounds that it costs.</summary>
    private void WinHard(ProtoTalentTower tower, StageData stage)
    {
        var left = tower.CurGirls.Values.SelectMany(team => team.Girls).Zip(LifeAfterAHardFight)
            .ToDictionary(pilot => pilot.First, pilot => new ProtoGirlBattleStatus { Hp = pilot.Second });
        Ask(ServerManager.TalentTowerBattleStart(
            tower.Id, (byte)tower.CurDifficulty, tower.CurTier, stage.ID, stage.BattleID[0], battleGroupId: 1));
        Ask(ServerManager.TalentTowerBattleEnd(true, AllStars, left, [], 0, 0, 0, 0, 0));
    }

    private void Ask(HttpManager.Operation operation)
    {
        clock.Await(() => operation.finish ? null : "the server does not answer", AnswerSeconds);
        if (!operation.IsSuccess())
            throw new TourFailure($"the server answered {operation.response?.ErrorCode}");
    }
}
