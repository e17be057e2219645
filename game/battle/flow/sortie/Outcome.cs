namespace Tideward.Battles.Flow;

/// <summary>How a battle went: what is reported to the server, and what the result page shows. It outlives the battle.</summary>
public sealed record Outcome(Sortie Sortie, GirlCreation[] Team, bool IsWon)
{
    /// <summary>Whether the player gave up on the pause page.</summary>
    public bool IsRetreat { get; init; }

    /// <summary>Why the battle was lost, where the player could not see it; else empty.</summary>
    public string Cause { get; init; } = "";

    /// <summary>The same as the script names it; none where her own squad fell, or left.</summary>
    public StagePartData.FailedCond LostBy { get; init; }

    /// <summary>The last blow that could have been broken off has fallen.</summary>
    public bool HasMissedBreak { get; init; }

    /// <summary>For most of the time the player steered, not the automatic fight. Null if there was no time.</summary>
    public bool? HasSteered { get; init; }

    public Loser Loser => IsWon ? Loser.None
        : HasSteered ?? !Battle.IsAutoFight ? Loser.Player
        : IsRetreat ? Loser.None
        : Loser.Team;

    /// <summary>A mask, in which bit 0 is the first condition; and that of all earlier battles.</summary>
    public byte Stars { get; init; }
    public int StarsBefore { get; init; }

    public int Deaths { get; init; }

    /// <summary>By the clock on the screen.</summary>
    public float Seconds { get; init; }

    public BattleStatisticResult? Statistic { get; init; }

    /// <summary>The life and power that are left, in percent: the pilots' by their index, the monsters' by their place.</summary>
    public Dictionary<int, ProtoGirlBattleStatus> Pilots { get; init; } = [];
    public List<ProtoBattleMonsterStatus> Monsters { get; init; } = [];

    /// <summary>Null when it was not the player's own pilots who fought.</summary>
    public OldData? Before { get; init; }

    public Tally Tally => Statistic is null
        ? default
        : new(
            Statistic.EnemyKilledNum, Statistic.GetMaximumDamages(), Statistic.GetTotalDamages(), Statistic.SkillCastTimes,
            (int)Statistic.Time);

    public static Outcome Of(Battle battle, bool isWon, bool isRetreat = false)
    {
        var (sortie, team) = (battle.sortie, UnitManager.GetGirlCreationList());
        return new(sortie, team, isWon)
        {
            IsRetreat = isRetreat,
            Cause = isWon ? "" : battle.levelController.ending.Cause,
            LostBy = isWon ? default : battle.levelController.ending.LostBy,
            HasMissedBreak = battle.battleUI.breakBar.HasRunOut,
            HasSteered = battle.battleStatistic.statisticData is { time: > 0 } counted ? counted.steeredTime > counted.time / 2 : null,
            Stars = isWon ? StarJudge.GetStarCount(battle) : default,
            StarsBefore = StarJudge.StoredMark(sortie.Stage.ID),
            Deaths = battle.unitManager.players.Count(pilot => pilot.isDead),
            Seconds = battle.levelController.GameTime,
            Statistic = battle.battleStatistic.Result,
            Pilots = team.DistinctBy(pilot => pilot.UniqueIndex)
                .ToDictionary(pilot => pilot.UniqueIndex, pilot => isWon ? StateOf(battle, pilot) : new()),
            Monsters = battle.levelController.monsterBornPoints.ConvertAll(point => point.status!),
            Before = OldData.Of(sortie.Squads, team),
        };
    }

    private static ProtoGirlBattleStatus StateOf(Battle battle, GirlCreation creation) =>
        battle.unitManager.players.Find(pilot => pilot.GirlID == creation.girlID) is { } pilot
            ? new() { Hp = Percent(pilot.HPData.HpRatio), Power = Percent(pilot.skillManager.ActiveSkill?.PowerRatio ?? 0) }
            : new();

    private static int Percent(float ratio) => (int)MathF.Ceiling(ratio * 100);
}

/// <summary>The figures that the server counts. <paramref name="Damage"/> is what the whole team has dealt.</summary>
public readonly record struct Tally(int Kills, int HardestHit, int Damage, int Casts, int Seconds);
