namespace Tideward.Map;

/// <summary>An enemy. Touching it starts the battle that it stands for.</summary>
public class NavEnemy : NavAI
{
    private const float UnseenSeconds = 0.4f;

    private float lastLook;

    public override NavAgentType AgentType => NavAgentType.Enemy;

    /// <summary>Whether it noticed a squad before it was touched.</summary>
    public bool exclamatoryed { get; private set; }

    /// <summary>0 for one that brings no battle.</summary>
    public int BattleId => AgentType == NavAgentType.Enemy102 ? 0 : Map.BattleOf(this);

    /// <summary>Called when its tree keeps watch, which shows its cone of sight.</summary>
    public void Watch() => lastLook = Map.navTime;

    public void DrawExclamatoryMark()
    {
        exclamatoryed = true;
        Pin.Alarm();
    }

    protected override void InitByData(ChessData row)
    {
        if (DatasManager.TryGet1<BattleData>(BattleId) is not { } battle
            || DatasManager.Get<StagePartData>(battle.BattleCompileID) is not { } script)
        {
            Pin.Show(row.Icon);
            return;
        }

        var monster = DatasManager.TryGet1<MonsterData>(script.PreviewMonsterIDs.FirstOrDefault());
        var figure = DatasManager.TryGet1<MonsterModelData>(monster?.ModelID ?? 0)?.preview ?? "";
        Pin.Show(figure.Length > 0 ? $"pin_{figure}" : row.Icon);
        BattleTriggerRadius = script.IsBoss() ? 0.7f : script.GetStageType() switch { 0 => 0.4f, 2 => 0.6f, _ => 0.5f };
        Pin.Size = BattleTriggerRadius / 0.5f;
        Pin.IsTarget = navOutcomeType is NavOutcomeType.Win or NavOutcomeType.WinAfterAll;
    }

    public override NavAIProtoBufData Save() => base.Save() with { exclamatoryed = exclamatoryed };

    public override void Load(NavAIProtoBufData record)
    {
        base.Load(record);
        exclamatoryed = record.exclamatoryed;
    }

    /// <summary>Its cone is lit from the first moment on, also on a map that has just been restored.</summary>
    public override void GameStart()
    {
        base.GameStart();
        Watch();
    }

    protected override void OnHidden(bool hidden)
    {
        base.OnHidden(hidden);
        if (!hidden)
            Map.EventTriggerOn(agentName, NavEventTriggerCondition.MonsterBecomesVisible);
    }

    protected virtual void Meet(NavPlayer squad) => Map.BattleTrigger(squad, this);

    protected override void OnStep()
    {
        base.OnStep();
        var watches = Map.workingPeriod == MapPeriod.Deployment || Map.navTime - lastLook < UnseenSeconds;
        Pin.Cone(LookRange, LookConeAngle, Eye, watches && LookRange > 0 && !OpticInvisible && !DisableProtectInPlay);
        if (Map.IsLive && Collider(Map.navPlayers) is [NavPlayer squad, ..])
            Meet(squad);
    }

    private bool DisableProtectInPlay => DisableProtect && Map.workingPeriod != MapPeriod.Deployment;
}

/// <summary>The enemy that a map is about.</summary>
public sealed class NavBoss : NavEnemy
{
    public override NavAgentType AgentType => NavAgentType.Boss;
}

/// <summary>Explodes under any agent that touches it.</summary>
public sealed class NavEnemy102 : NavEnemy
{
    /// <summary>What it takes from the life of every pilot, in percent, and from the ammunition.</summary>
    public int hp = -15, bullet = 1;

    public override NavAgentType AgentType => NavAgentType.Enemy102;

    protected override void Meet(NavPlayer squad)
    {
        DisableProtect = true;
        Pin.Burst();
        squad.Pin.Shake();
        squad.Play(VoiceInner._findEnemy);
        squad.CurBulletNumber -= bullet;
        squad.Hurt(hp);
        RemoveMe();
    }
}

/// <summary>
/// A piece that the player has to bring safely across. It stands still while an enemy is attacking it, and each one harms it.
/// </summary>
public sealed class NavEscort : NavAI
{
    /// <summary>The share of its life that each enemy takes in a second.</summary>
    public float HpPercentDiminishingSpeed = 0.05f;

    private const int LostText = 10010850, LostTitle = 10010851, UnderstoodText = 10010372;

    private const float SecondsPerFlash = 1;

    private readonly List<Node> marks = [];
    private bool isTouched;
    private float flashedAt;

    public override NavAgentType AgentType => NavAgentType.Escort;

    public override void RefreshSpeed()
    {
        base.RefreshSpeed();
        if (isTouched)
            NavMeshAgent.speed = 0;
    }

    /// <summary>Marks the stops that lie ahead of it.</summary>
    public void MarkStops(IEnumerable<Vector3> ahead)
    {
        marks.ForEach(mark => mark.Destroy());
        marks.Clear();
        foreach (var stop in ahead)
        {
            var mark = Game.Load<Template>("MapEscortStop")!.Spawn(Map.Node);
            mark.Position = stop;
            marks.Add(mark);
        }
    }

    public override void RemoveMe()
    {
        MarkStops([]);
        base.RemoveMe();
    }

    protected override void InitByData(ChessData row) => Pin.Show(row.Icon);

    /// <summary>Its loss ends most maps, so the player is told first, unless it is one of several with an odd number.</summary>
    protected override void BreakDown()
    {
        if (customIndex % 2 != 0)
        {
            base.BreakDown();
            return;
        }

        Map.SystemPause(this);
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(LostText), DataTools.GetLanguageString(LostTitle),
            ok: DataTools.GetLanguageString(UnderstoodText), okEvent: _ =>
            {
                if (!this.IsAlive())
                    return;
                RemoveMe();
                Map.SystemResume(this);
            });
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (!Map.IsLive)
            return;
        var foes = 0;
        foreach (var other in Collider(Map.navAIs))
            foes += other.IsFoe ? 1 : 0;
        if (isTouched != foes > 0)
        {
            isTouched = foes > 0;
            RefreshSpeed();
        }

        Map.Warn(this, isTouched);
        if (!isTouched)
            return;
        if (Map.navTime - flashedAt > SecondsPerFlash)
        {
            flashedAt = Map.navTime;
            Pin.Flash(MapPin.Harmed);
        }

        CurHP -= HpPercentDiminishingSpeed * foes * Map.NavDeltaTime;
    }
}
