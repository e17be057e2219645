namespace Tideward.Server;

/// <summary>
/// The runs up the salt towers. A run belongs to one day, and its pilots and monsters keep their wounds from floor to floor.
/// </summary>
internal sealed class SaltRuns : Recurring
{
    private const int Unhurt = 100;

    /// <summary>The player's record of a tower, whether it is open today or not.</summary>
    public static ProtoTalentTower Of(Player player, int tower) =>
        player.All<ProtoTalentTower>().FindOrAdd(new() { Id = tower, MaxDifficulty = 1 });

    /// <summary>The player has the last depth only when she has climbed it.</summary>
    public static void PassOutgrown(Player player, ProtoTalentTower tower)
    {
        while (tower.MaxDifficulty < SaltTower.Depths
            && Grades.IsOutgrown(player, Refusal.UnlessRow<StageData>(SaltTower.FloorsOf(tower.Id, tower.MaxDifficulty)[^1].StageId)))
            tower.MaxDifficulty++;
    }

    public static ProtoTalentTower Today(Player player, int tower)
    {
        Refusal.If(!DatasManager.Has<TalentTowerData>(tower), ErrorCode.TalentTowerNotExists);
        Refusal.If(tower != SaltTower.GetTodayTowerID(player.Now.OfStages.WallClock), ErrorCode.TalentTowerIsNotOpen);
        return Of(player, tower);
    }

    public static void Begin(Player player, ProtoTalentTower tower, int difficulty)
    {
        End(tower);
        NameTeam(player, tower);
        (tower.CurDifficulty, tower.CurTier) = (difficulty, 1);
    }

    /// <summary>Outside of a run it depends on the day, and on who is at home.</summary>
    public static void NameTeam(Player player, ProtoTalentTower tower)
    {
        if (!tower.IsClimbed)
            tower.CurGirls = new() { [1] = new() { BattleGroupId = 1, Girls = TeamFor(player, tower) } };
    }

    /// <summary>Stand-ins for the wounded climb in this run alone.</summary>
    public static void Send(ProtoTalentTower tower, List<int> pilots)
    {
        tower.CurGirls = new() { [1] = new() { BattleGroupId = 1, Girls = pilots } };
        if (tower.GirlsStatus.Values.All(left => left.Hp == Unhurt))
            tower.OwnTeam = [.. pilots];
    }

    public static void End(ProtoTalentTower tower)
    {
        tower.CurDifficulty = tower.CurTier = 0;
        tower.GirlsStatus.Clear();
        tower.CurMonstersHP.Clear();
    }

    /// <summary>One floor up. From the top there is no way but down, and the next depth is open.</summary>
    public static void Climb(Player player, ProtoTalentTower tower)
    {
        tower.CurTier++;
        tower.CurMonstersHP.Clear();
        if (tower.Floor is not null)
            return;

        var isNews = !tower.IsCleared(tower.CurDifficulty);
        tower.MaxDifficulty = Math.Max(tower.MaxDifficulty, tower.CurDifficulty + 1);
        End(tower);
        if (isNews && DatasManager.Gets<TalentTowerData>().All(each => Of(player, each.ID).IsCleared(SaltTower.Depths)))
            player.ReceiveAll(Goods.In(DatasManager.Get<TalentTowerData>(tower.Id)!.AllClimbed));
    }

    /// <summary>Only those who were there can have been hurt.</summary>
    public static void KeepWounds(ProtoTalentTower tower, IReadOnlyDictionary<int, ProtoGirlBattleStatus> pilots)
    {
        foreach (var pilot in tower.CurGirls.Values.SelectMany(team => team.Girls))
        {
            if (pilots.GetValueOrDefault(pilot) is { } left)
                tower.GirlsStatus[pilot] = new() { Hp = Math.Clamp(left.Hp, 0, Unhurt), Power = Math.Clamp(left.Power, 0, Unhurt) };
        }
    }

    public static void KeepWounds(ProtoTalentTower tower, IEnumerable<ProtoBattleMonsterStatus> monsters) =>
        tower.CurMonstersHP =
            [.. monsters.Select(left => new ProtoBattleMonsterStatus { MonsterID = left.MonsterID, HP = Math.Clamp(left.HP, 0, Unhurt) })];

    /// <summary>Refuses a team that the tower does not let in today, that has no strength left, or that is not at home.</summary>
    public static void Check(Player player, ProtoTalentTower tower, IEnumerable<int> pilots)
    {
        var row = DatasManager.Get<TalentTowerData>(tower.Id)!;
        foreach (var pilot in pilots)
        {
            Refusal.If(!row.LetsIn(pilot), ErrorCode.TalentTowerProfessionLimitLeak);
            Refusal.If(tower.GirlsStatus.GetValueOrDefault(pilot) is { Hp: < 1 }, ErrorCode.GirlsStatusError);
            Refusal.If(player.MechaOf(player.All<ProtoGirl>().Require(pilot)).IsExpedition, ErrorCode.Expeditioning);
        }
    }

    /// <summary>
    /// The towers close behind everybody, and tomorrow's tries are new. A team that she has formed for one climbs it that day.
    /// </summary>
    public override void BeginStageDay(Player player)
    {
        foreach (var tries in player.All<ProtoTalentPlayer>())
            tries.ChallengeTimes = 0;
        foreach (var tower in player.All<ProtoTalentTower>())
        {
            tower.OwnTeam.Clear();
            if (tower.IsClimbed)
                End(tower);
        }
    }

    /// <summary>
    /// The team that she has formed for this tower, or her first one. For those who are away or not let in, the strongest of the others
    /// come along.
    /// </summary>
    private static List<int> TeamFor(Player player, ProtoTalentTower tower)
    {
        var isOwn = tower.OwnTeam.Count > 0;
        return
        [
            .. (isOwn ? tower.OwnTeam.Select(id => player.All<ProtoGirl>().Require(id)) : Fight.PilotsOf(player, team: 1))
                .Concat(
                    from pilot in player.All<ProtoGirl>()
                    let mecha = player.MechaOf(pilot)
                    where WidgetGroupTools.IsWhole(mecha.Widgets.Keys)
                    orderby mecha.BattlePower descending
                    select pilot)
                .Where(pilot => !player.MechaOf(pilot).IsExpedition)
                .Select(pilot => pilot.Id)
                .Distinct()
                .Where(DatasManager.Get<TalentTowerData>(tower.Id)!.LetsIn)
                .Take(isOwn ? tower.OwnTeam.Count : DataCenter.TeamPlaces),
        ];
    }
}
