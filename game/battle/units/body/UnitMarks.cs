namespace Tideward.Battles.Units;

/// <summary>What is drawn about a unit: its life bar, the circle at its feet, the area of its skill and other signs.</summary>
public sealed class UnitMarks(BaseUnit unit)
{
    private const float BarScalePerGirth = 0.058f;
    private const int HateLineOrder = 30000;

    private static readonly Color FriendLine = new(0.31f, 0.88f, 0.69f, 0.6f), FoeLine = new(1, 0.3f, 0.24f);

    private static readonly Color SelectLight = new(0, 0.5f, 1, 2);

    private ProtectTargetSign? sign;

    public bool isProtected { get; private set; }
    public HPBar? hpBar { get; private set; }
    public UnitBottomSign? bottomSign { get; private set; }

    /// <summary>A monster has none until it first marks the ground.</summary>
    public SkillArea? skillArea { get; private set; }

    /// <summary>Width and depth together. Its bar and its shadow are sized by this.</summary>
    private float Girth => unit.GetBounds().Size.X + unit.GetBounds().Size.Z;

    public void ShowSelectLight() => unit.equipManager.AddAdditiveColorAnimation(
        SpineMovieClip.ColorAnimationType.FadeOut, SelectLight, duration: 1, unscaleMode: SpineMovieClip.InRealTime);

    /// <summary>Draws an arc to the unit that it has chosen to attack.</summary>
    public void CreateTargetEffect(BaseUnit? target)
    {
        if (target is null || !LocalStorage.showHateLine)
            return;
        var arc = Game.CreateDisplayEffect(
            new() { path = BattleCommonResources.HateLine, sortingOrder = HateLineOrder, unit = unit });
        arc?.Node.Get<HateLine>()!.Play(unit, target, unit.camp == Camp.Player ? FriendLine : FoeLine);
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
        PutUp(BattleCommonResources.ProtectTargetSign);
        (unit as MonsterUnit)?.CreateArrow();
    }

    /// <summary>With it its whole wave is over.</summary>
    public void SetAsLeader() => PutUp(BattleCommonResources.LeaderSign);

    public void RemoveHPBar(bool immediately)
    {
        hpBar?.Remove(immediately);
        hpBar = null;
    }

    public void CreateHPBar(Vector3 offset = default)
    {
        if (hpBar is not null)
            return;
        HPBar.CreateHPBar(unit, offset, bar => hpBar = bar);
        hpBar?.Scale = Girth * BarScalePerGirth;
    }

    public void CreateBottomCircle(Node container, float scalePerGirth)
    {
        bottomSign = Game.instance.resourcePool.Spawn(BattleCommonResources.BottomCircle.asset)?.Get<UnitBottomSign>();
        bottomSign?.Node.SetParent(container);
        bottomSign?.Init(unit);
        bottomSign?.SetScale(Girth * scalePerGirth);
    }

    public void RemoveBottomCircle()
    {
        bottomSign?.Remove();
        bottomSign = null;
    }

    public void CreateSkillArea()
    {
        skillArea = Game.Load<Template>(BattleCommonResources.SkillArea.asset)?.Spawn<SkillArea>(unit.Node);
        skillArea?.SetTarget(unit);
        skillArea?.Node.Active = false;
    }

    public void RemoveProtectSign() => sign?.Node.Destroy();

    private void PutUp(PrefabData over)
    {
        sign = Game.Load<Template>(over.asset)?.Spawn<ProtectTargetSign>();
        sign?.SetTarget(unit);
    }
}
