namespace Tideward.Battles.Hud;

/// <summary>The buffs of one unit as a row of icons, the helpful ones first. Holding an icon names its buff.</summary>
public sealed class BuffIconsDisplay : Component
{
    public SortType sortType;
    public float spaceX = 45;
    public float spaceY = -70;

    /// <summary>As many as fit beside the boss's bar. The others go on below.</summary>
    public int perLine = int.MaxValue;

    private readonly List<UIBuffIcon> icons = [];
    [Part] private BuffTips buffTips = null!;

    public enum SortType
    {
        /// <summary>Grows to the right, with the harmful buffs on a line of their own.</summary>
        Player,

        /// <summary>Grows to the left, on one line.</summary>
        Boss,
    }

    public BaseUnit? Unit { get; private set; }

    public void SetTarget(BaseUnit? target)
    {
        if (target == Unit)
            return;
        Unit?.eventDispatcher.RemoveListener(UnitEvent.ADD_BUFF, AddBuff);
        Unit?.eventDispatcher.RemoveListener(UnitEvent.REMOVE_BUFF, RemoveBuff);
        while (icons.Count > 0)
            RemoveBuff(icons[^1].Buff!);

        Unit = target;
        if (target is null)
            return;
        foreach (var buff in target.buffManager.buffs.Concat<IBuff>(target.buffManager.haloBuffs))
            AddBuff(buff);
        target.eventDispatcher.AddListener(UnitEvent.ADD_BUFF, AddBuff);
        target.eventDispatcher.AddListener(UnitEvent.REMOVE_BUFF, RemoveBuff);
    }

    private void AddBuff(IBuff buff)
    {
        var isHarmfulAura = buff.Info is { IsHalo: true, IsHaloChildBuff: false, IsPositive: false };
        if (IsGone || buff.IsRemoved || string.IsNullOrEmpty(buff.Info.Icon) || isHarmfulAura || IndexOf(buff) >= 0
            || Game.instance.resourcePool.Spawn("UIIcon")?.Get<UIBuffIcon>() is not { } icon)
            return;
        icon.Node.SetParent(Node, keepWorld: false);
        icon.SetBuff(buff, buffTips);
        buffTips.Node.MoveToFront();
        icons.Add(icon);
        UpdateBuffIcons();
    }

    private void RemoveBuff(IBuff buff)
    {
        var index = IndexOf(buff);
        if (IsGone || index < 0)
            return;
        icons[index].DestroySelf();
        icons.RemoveAt(index);
        UpdateBuffIcons();
    }

    private int IndexOf(IBuff buff)
    {
        var index = icons.Count - 1;
        while (index >= 0 && icons[index].Buff != buff)
            index--;
        return index;
    }

    private void UpdateBuffIcons()
    {
        var helpful = LineUp(positive: true, Vector2.Zero);
        var lines = (helpful + perLine - 1L) / perLine;
        LineUp(positive: false, sortType == SortType.Boss ? new(-spaceX * helpful, 0) : new(0, spaceY * lines));
    }

    private int LineUp(bool positive, Vector2 start)
    {
        var count = 0;
        foreach (var icon in icons)
        {
            if (icon.IsPositive != positive)
                continue;
            var column = count % perLine * (sortType == SortType.Boss ? -spaceX : spaceX);
            icon.Box.At = start + new Vector2(column, count++ / perLine * spaceY);
        }
        return count;
    }
}
