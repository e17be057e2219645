using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>A post that is taken by standing on it for a while, and lost when enemies stand there as long.</summary>
public abstract class NavTrigger_StrongHoldBase : NavTrigger
{
    private const int DurationText = 10019701, SecondsText = 10013638, TakenText = 10010681;
    private const int TakenSound = 307001100;

    /// <summary>Seconds of presence that it takes.</summary>
    public float latencyTime = 6;

    /// <summary>From 0, fully held, to <see cref="latencyTime"/>, fully lost. Below 0 it does not change.</summary>
    private float curLatency = -1;

    public override int TextId => 2020;

    public override string Description =>
        $"{GetLanguageString(DurationText)}<color=accent>{latencyTime:0.#}{GetLanguageString(SecondsText)}</color>";

    public float CurLatency
    {
        get => curLatency;
        private set
        {
            curLatency = value < 0 ? (Occupied ? 0 : latencyTime) : MathF.Min(value, latencyTime);
            Sign.DrawSlider(curLatency / latencyTime, Occupied ? latencyTime - curLatency : curLatency);
            if (curLatency == 0)
                Occupied = true;
            else if (curLatency == latencyTime)
                Occupied = false;
        }
    }

    public override void Init()
    {
        base.Init();
        CurLatency = curLatency;
    }

    public override NavTriggerData Save() => base.Save() with { curLatency = curLatency };

    public override void Load(NavTriggerData record)
    {
        base.Load(record);
        curLatency = record.curLatency;
    }

    protected override bool Notices(NavAgent agent) => agent.IsFoe || agent is NavPlayer;

    protected override void OccupyEvent(bool taken)
    {
        base.OccupyEvent(taken);
        var squads = Inside.OfType<NavPlayer>().ToList();
        if (!taken || squads.Count == 0)
            return;
        Game.Play(TakenSound);
        squads.ForEach(squad => squad.Pin.SignText(GetLanguageString(TakenText)));
    }

    protected override void Excute()
    {
        var dt = Map.NavDeltaTime;
        var (foes, squads) = (CountInside(foes: true), CountInside(foes: false));
        var isLosing = foes > 0 && Occupied;
        Sign.IsContested = isLosing || (foes == 0 && squads > 0 && !Occupied);
        Map.Warn(this, isLosing);
        CurLatency = foes > 0 || (squads == 0 && !Occupied) ? curLatency + dt : MathF.Max(0, curLatency - dt);
    }
}

/// <summary>A post whose capture may win or lose the map.</summary>
public sealed class NavTrigger_StrongHold : NavTrigger_StrongHoldBase
{
    private const int OwnerText = 10011906, NobodyText = 10010638, OursText = 10010639, TheirsText = 10010640;

    public Ascription ascription;

    public override string Description => base.Description + GetLanguageString(OwnerText) + ascription switch
    {
        Ascription.Player => GetLanguageString(OursText),
        Ascription.Enemy => GetLanguageString(TheirsText),
        _ => GetLanguageString(NobodyText),
    };

    protected override bool Decides => Map.mapTypeData?.WinCondition switch
    {
        MapWinCondition.OccupyAny or MapWinCondition.OccupyAll => true,
        MapWinCondition.OccupyAllEnemy => ascription == Ascription.Enemy,
        _ => false,
    };

    protected override void OccupyEvent(bool taken)
    {
        base.OccupyEvent(taken);
        var (win, fail) = (Map.mapTypeData?.WinCondition, Map.mapTypeData?.FailCondition);
        if (taken && win switch
        {
            MapWinCondition.OccupyAny => true,
            MapWinCondition.OccupyAll => OccupyAll(true),
            MapWinCondition.OccupyAllEnemy => OccupyAll(true, Ascription.Enemy),
            _ => false,
        })
            Map.Win(win!.Value);
        else if (!taken && fail switch
        {
            MapFailCondition.AnyOccupied => true,
            MapFailCondition.AllOccupied => OccupyAll(false),
            MapFailCondition.AllOwnOccupied => OccupyAll(false, Ascription.Player),
            _ => false,
        })
            Map.Lose(fail!.Value);
    }

    private static bool OccupyAll(bool occupied, Ascription? of = null) => Map.navTriggers.OfType<NavTrigger_StrongHold>()
        .Where(post => of is null || post.ascription == of).All(post => post.Occupied == occupied);
}

/// <summary>Lets enemies out until it is taken.</summary>
public sealed class NavTrigger_Barracks : NavTrigger_StrongHoldBase
{
    /// <summary>Seconds from one to the next.</summary>
    public float time = 10;

    /// <summary>It waits while this many enemies are on the map.</summary>
    public int maxAICount = 6;

    public NavAIInitialData navAIInitialData = new();

    private float timer;

    public override int TextId => 2070;

    public override NavTriggerData Save() => base.Save() with { floatRegister = timer };

    public override void Load(NavTriggerData record)
    {
        base.Load(record);
        timer = record.floatRegister;
    }

    protected override void Excute()
    {
        base.Excute();
        timer = Occupied ? 0 : timer + Map.NavDeltaTime;
        if (timer < time)
            return;
        timer = 0;
        if (Map.CountFoes() < maxAICount)
            Map.InitiateNewAI(navAIInitialData, Node.Position);
    }
}

/// <summary>Heals the squads that stand on it.</summary>
public sealed class NavTrigger_RechargeStation : NavTrigger_StrongHoldBase
{
    private const int LimitedText = 10011905, EndlessText = 10013104, SupplyText = 10011904, SecondsText = 10013638;

    /// <summary>The share of a whole life.</summary>
    public float rechargeHpCount = 0.1f;
    public float rechargeGapTime = 3;

    /// <summary>0 for no limit; with any other number it can be used once.</summary>
    public int rechargeCountLimit = 1;

    private float rechargeTimer;
    private int rechargeCountLimiter;

    public override int TextId => 2030;
    protected override VoiceInner Voice => VoiceInner._supply;

    public override string Description => base.Description + GetLanguageString(SupplyText) + (rechargeCountLimit != 0
        ? $"{GetLanguageString(LimitedText)}{rechargeHpCount * 100:0}%"
        : $"{GetLanguageString(EndlessText)}{rechargeHpCount * 100:0}%/{rechargeGapTime:0.#}{GetLanguageString(SecondsText)}");

    public override NavTriggerData Save() =>
        base.Save() with { floatRegister = rechargeTimer, intRegister = rechargeCountLimiter };

    public override void Load(NavTriggerData record)
    {
        base.Load(record);
        (rechargeTimer, rechargeCountLimiter) = (record.floatRegister, record.intRegister);
    }

    protected override void OccupyEvent(bool taken)
    {
        base.OccupyEvent(taken);
        if (taken)
            Recharge();
    }

    protected override void Excute()
    {
        base.Excute();
        rechargeTimer = Occupied ? rechargeTimer + Map.NavDeltaTime : 0;
        if (rechargeTimer < rechargeGapTime)
            return;
        rechargeTimer = 0;
        Recharge();
    }

    private void Recharge()
    {
        foreach (var agent in Inside)
        {
            if (rechargeCountLimit != 0 && rechargeCountLimiter > 0)
                return;
            if (agent is not NavPlayer { CurHP: < 1 })
                continue;
            agent.CurHP += rechargeHpCount;
            rechargeCountLimiter++;
        }
    }
}
