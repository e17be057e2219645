/*
 * Keeps a row of icons in step with the buffs of one unit. SetTarget drops the old unit's
 * listeners and icons, adds what the new unit already carries, and then listens to it, so later
 * changes arrive through AddBuff and RemoveBuff. Both end in UpdateBuffIcons, which works out the
 * whole row afresh from the icon list. One BuffTips is shared by all the icons.
 */
namespace Tideward.Battles.Hud;

/// <summary>The buffs of one unit as a row of icons, the helpful ones first. Holding an icon names its buff.</summary>
public sealed class BuffIconsDisplay : Component
{
    private const int IconsInLine = 3;

    public SortType sortType;
    public float spaceX = 45;
    public float spaceY = -70;

    private readonly List<UIBuffIcon> icons = [];
    [Part] private BuffTips buffTips = null!;

    public enum SortType
    {
        /// <summary>Grows to the right, in lines that end before the boss's bar. The harmful buffs begin a new one.</summary>
        Player,

        /// <summary>Grows to the left, on one line.</summary>
        Boss,
    }

    public BaseUnit? Unit { get; private set; }

    public void SetTarget(BaseUnit? target)
    {
        // Without this, setting the same unit again would rebuild the row.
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
        // The pool is asked last, so a buff that is turned down takes no icon from it. A buff
        // already in the row is ignored.
        if (IsGone || buff.IsRemoved || string.IsNullOrEmpty(buff.Info.Icon) || !buff.ActsOnHolder || IndexOf(buff) >= 0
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
        // The icon only starts to shrink here. Once off the list it is no longer lined up, so it
        // vanishes where it stood while the others close the gap.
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
        var helpful = LineUp(positive: true, first: 0);
        // Rounds up to a full line: after 4 helpful buffs the harmful ones start at (4 + 2) / 3 *
        // 3 = 6, the third line; after 3 they start at 3.
        LineUp(positive: false, sortType == SortType.Boss ? helpful : (helpful + IconsInLine - 1) / IconsInLine * IconsInLine);
    }

    /// <summary>Returns the place after the last.</summary>
    private int LineUp(bool positive, int first)
    {
        foreach (var icon in icons)
        {
            if (icon.IsPositive != positive)
                continue;
            // With the default spacing, place 4 is at (45, -70) for a player, and place 2 at (-90,
            // 0) for a boss.
            icon.Box.At = sortType == SortType.Boss
                ? new(-spaceX * first, 0)
                : new(spaceX * (first % IconsInLine), spaceY * (first / IconsInLine));
            first++;
        }

        return first;
    }
}
