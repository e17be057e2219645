namespace Tideward.Battles.Units;

// How a unit comes into view, and the marks that go with it.
public abstract partial class BaseUnit
{
    private const string EntranceKey = "StartMovie";
    private const float BarScalePerGirth = 0.058f;
    private const int HateLineOrder = 30000;

    private static readonly Color FriendLine = new(0.31f, 0.88f, 0.69f, 0.6f), FoeLine = new(1, 0.3f, 0.24f);

    private static readonly Color SelectLight = new(0, 0.5f, 1, 2);

    private ProtectTargetSign? protectSign;

    public bool isProtected { get; private set; }
    public UnitStartMovie? startMovie { get; private set; }
    public HPBar? hpBar { get; private set; }
    public UnitBottomSign? bottomSign { get; private set; }

    /// <summary>A monster has none until it first marks the ground.</summary>
    public SkillArea? skillArea { get; private set; }

    /// <summary>Tells an effect that stays on the unit where that looks: -1 or 1.</summary>
    public Func<int> Facing => field ??= () => (int)Direction;

    /// <summary>Width and depth together, which is what its bar and its shadow are sized by.</summary>
    protected float Girth => GetBounds().Size.X + GetBounds().Size.Z;

    private Action<HPBar> KeepBar => field ??= bar => hpBar = bar;
    private Action OnEntranceEnd => field ??= StartMovieEnd;

    public void SetStartMovie(UnitStartMovie? movie)
    {
        startMovie = movie;
        movie?.Init(this);
    }

    /// <summary>With an entrance it is invincible, and does not think, until that has ended.</summary>
    public virtual void Show()
    {
        time = 0;
        Node.Active = true;
        moveManager.IsNavMeshAgentEnable = false;
        moveManager.ClearWalkFlags();
        if (startMovie is null)
        {
            equipManager.Visible = true;
            StartMovieEnd();
            return;
        }

        hpBar?.Visible = false;
        bottomSign?.FollowTarget = false;
        stateManager.AddStateFlag(UnitStates.Invincible, startMovie);
        aiManager.DisableAI(EntranceKey);
        startMovie.OnEnd = OnEntranceEnd;
        startMovie.Play();
    }

    public void Hide()
    {
        Raise(UnitEvent.HIDE);
        skillManager.StopCurrentSkills();
        Node.Active = false;
        equipManager.animationEffectManager.ClearAllEffects(false);
    }

    public void ShowSelectLight() => equipManager.AddAdditiveColorAnimation(
        SpineMovieClip.ColorAnimationType.FadeOut, SelectLight, duration: 1, unscaleMode: 2);

    /// <summary>Draws an arc to the unit that it has chosen to attack.</summary>
    public void CreateTargetEffect(BaseUnit? target)
    {
        if (target is null || !LocalStorage.showHateLine)
            return;
        var arc = Game.CreateDisplayEffect(
            new() { path = BattleCommonResources.HateLine, sortingOrder = HateLineOrder, unit = this });
        arc?.Node.Get<HateLine>()!.Play(this, target, camp == Camp.Player ? FriendLine : FoeLine);
    }

    /// <summary>Marks where a skill will strike, until it is shot or its range's time is up.</summary>
    public void ShowSkillArea(RangeData range)
    {
        if (skillArea is null)
            CreateSkillArea();
        skillArea?.FollowTargetArea(range, stopWhenShot: true, range.duration);
    }

    public void SetAsProtectTarget()
    {
        isProtected = true;
        protectSign = Game.Load<Template>(BattleCommonResources.ProtectTargetSign.asset)?.Spawn<ProtectTargetSign>();
        protectSign?.SetTarget(this);
    }

    public void RemoveHPBar(bool immediately)
    {
        hpBar?.Remove(immediately);
        hpBar = null;
    }

    protected virtual void CreateHPBar() => CreateHPBar(Vector3.Zero);

    protected void CreateHPBar(Vector3 offset)
    {
        if (hpBar is not null)
            return;
        HPBar.CreateHPBar(this, offset, KeepBar);
        hpBar?.Scale = Girth * BarScalePerGirth;
    }

    protected void CreateBottomCircle(Node container, float scale)
    {
        bottomSign = Game.instance.resourcePool.Spawn(BattleCommonResources.BottomCircle.asset)?.Get<UnitBottomSign>();
        bottomSign?.Node.SetParent(container);
        bottomSign?.Init(this);
        bottomSign?.SetScale(scale);
    }

    protected void RemoveBottomCircle()
    {
        bottomSign?.Remove();
        bottomSign = null;
    }

    protected void CreateSkillArea()
    {
        skillArea = Game.Load<Template>(BattleCommonResources.SkillArea.asset)?.Spawn<SkillArea>(Node);
        skillArea?.SetTarget(this);
        skillArea?.Node.Active = false;
    }

    private void StartMovieEnd()
    {
        bottomSign?.FollowTarget = true;
        bottomSign?.Visible = true;
        hpBar?.Visible = true;
        if (startMovie is not null)
        {
            startMovie.OnEnd = null;
            stateManager.RemoveStateFlag(UnitStates.Invincible, startMovie);
        }

        aiManager.RemoveDisable(EntranceKey);
        moveManager.IsNavMeshAgentEnable = true;
        Raise(UnitEvent.SHOW);
    }
}
