namespace Tideward.Map;

/// <summary>A row that works on an agent from a moment of map time on.</summary>
public sealed class NavBuff(NavBuffData row, float startTime)
{
    public NavBuffData Row => row;
    public float StartTime => startTime;

    /// <summary>How often a bleeding buff has done harm.</summary>
    public int Wounds { get; set; }

    public float RunTime(float now) => now - startTime;

    public bool TimeOut(float now) => row.ConsistTime != 0 && RunTime(now) > row.ConsistTime;
}

/// <summary>The buffs of an agent. Each kind works by all of its buffs together.</summary>
public sealed class NavBuffContainer(NavAgent agent)
{
    private const string StunSign = "icon_stun-grenade", FastSign = "icon_speedometer", StrongSign = "icon_muscle-up";
    private const string LessSign = "nav_less", HiddenSign = "icon_big-wave", BurnSign = "icon_fire";

    private static readonly string[] Signs = [StunSign, FastSign, StrongSign, LessSign, HiddenSign, BurnSign];

    private readonly List<NavBuff> buffs = [];

    private static float Now => NavController.instance!.navTime;

    public bool Has(int index) => buffs.Exists(buff => buff.Row.ID == index);

    public void AddNavBuff(int index) => AddNavBuff(index, Now);

    public void RemoveBuff(int index)
    {
        if (buffs.RemoveAll(buff => buff.Row.ID == index) > 0)
            Apply();
    }

    public void Update()
    {
        if (buffs.Count == 0)
            return;
        var now = Now;
        for (var i = buffs.Count - 1; i >= 0; i--)
        {
            if (buffs[i].Row.NavBuffType == NavBuffType.Bleeding)
                Bleed(buffs[i], now);
            if (i < buffs.Count && buffs[i].TimeOut(now))
            {
                buffs.RemoveAt(i);
                Apply();
            }
        }

        agent.Paralysis = IsParalysed(now);
    }

    public List<NavBuffProtoBufData> Save() =>
        buffs.ConvertAll(buff => new NavBuffProtoBufData { index = buff.Row.ID, startTime = buff.StartTime });

    public void Load(List<NavBuffProtoBufData>? records)
    {
        foreach (var record in records ?? [])
            AddNavBuff(record.index, record.startTime);
    }

    private void AddNavBuff(int index, float startTime)
    {
        if (DatasManager.Get<NavBuffData>(index) is not { } row)
            return;
        var hasKind = buffs.Exists(buff => buff.Row.NavBuffType == row.NavBuffType);
        if (hasKind && row.SameBuffType == SameBuffType.Invalid)
            return;
        if (row.SameBuffType == SameBuffType.Reset)
            buffs.RemoveAll(buff => buff.Row.NavBuffType == row.NavBuffType);

        // A buff from a save has already done its harm.
        var added = new NavBuff(row, startTime);
        if (row is { NavBuffType: NavBuffType.Bleeding, Params: [> 0 and var gap, ..] } && startTime < Now)
            added.Wounds = (int)(added.RunTime(Now) / gap) + 1;
        buffs.Add(added);
        Apply();
    }

    private void Bleed(NavBuff buff, float now)
    {
        if (buff.Row.Params is not [var gap, var harm, ..] || buff.RunTime(now) < gap * buff.Wounds)
            return;
        buff.Wounds++;
        agent.CurHP -= harm;
    }

    private bool IsParalysed(float now)
    {
        foreach (var buff in buffs)
        {
            if (buff.Row is { NavBuffType: NavBuffType.Paralysis, Params: [var cycle, var still, ..] }
                && buff.RunTime(now) % cycle < still)
                return true;
        }

        return false;
    }

    private void Apply()
    {
        float speed = 1, strength = 1;
        var isHidden = false;
        foreach (var buff in buffs)
        {
            speed *= buff.Row is { NavBuffType: NavBuffType.SpeedUp, Params: [var factor, ..] } ? factor : 1;
            isHidden |= buff.Row.NavBuffType == NavBuffType.Invisible;
            if (buff.Row.NavBuffType == NavBuffType.Property)
                strength = buff.Row.Params.Aggregate(strength, (product, each) => product * each);
        }

        (agent.Speed, agent.Property, agent.BuffInvisible) = (speed, strength, isHidden);
        agent.Paralysis = IsParalysed(Now);
        foreach (var sign in Signs)
            agent.Pin.Mark(sign, buffs.Exists(buff => SignOf(buff.Row) == sign));
    }

    /// <summary>A factor of 1 only replaces another buff.</summary>
    private static string? SignOf(NavBuffData row) => (row.NavBuffType, row.Params) switch
    {
        (NavBuffType.SlowDown, _) or (_, [1, ..]) => null,
        (NavBuffType.SpeedUp or NavBuffType.Property, [< 1, ..]) => LessSign,
        (NavBuffType.SpeedUp, _) => FastSign,
        (NavBuffType.Property, _) => StrongSign,
        (NavBuffType.Paralysis, _) => StunSign,
        (NavBuffType.Invisible, _) => HiddenSign,
        _ => BurnSign,
    };
}
