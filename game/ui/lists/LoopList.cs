using System.Collections;

namespace Tideward.UI;

/// <summary>A cell that fills itself; else the list's owner does it in <see cref="LoopList.DataChangeCallback"/>.</summary>
public interface ILoopCell
{
    void OnDataChange(object item);
}

/// <summary>
/// Shows any number of items with only the cells that are in view. It is the content of a scroll view, and catches
/// the drags on it.
/// </summary>
public sealed class LoopList : Catcher
{
    private const float ScrollToItemSeconds = 0.5f;

    /// <summary>The margin round all cells, and the gap between two.</summary>
    public Vector2 edge, spacing;

    /// <summary>The list scrolls on so far beyond its end, past something that lies over it there.</summary>
    public float tail;

    /// <summary>Cells in a line, across the direction of scrolling; 0 takes as many as fit.</summary>
    public int columnCount = 1;

    public Axis axis;
    public float defalutAnimSpeed = 1, defalutAnimDelay = 1;
    public string? ShowAnimName = ViewMotion.Show;
    public string? ScrollFromTopAnimName = ViewMotion.Show, ScrollFromBottomAnimName = ViewMotion.Show;
    public Action<Node, object>? DataChangeCallback;

    private readonly List<Node> live = [];
    private readonly Stack<Node> pools = [];
    private IList? items;
    private int perLine = 1;
    private int visibleStartIndex;
    private int visibleEndIndex;
    private Routine? showing;

    /// <summary>While the cells appear one by one, the last item that is visible.</summary>
    private int animIndex;

    private (Func<object, object> KeyOf, Dictionary<object, int> Indices)? oldOrder;
    private object? sought;

    public enum Axis
    {
        Horizontal,
        Vertical,
    }

    /// <summary>The element of the view that cells are copied from.</summary>
    public Node? cell { get; set; }

    /// <summary>The live cells, in the order of their items.</summary>
    public IReadOnlyList<Node> cells => live;

    /// <summary>New items keep the scroll position.</summary>
    public IList? data
    {
        get => items;
        set
        {
            items = value;
            DataChange();
            StopCellShowAnim();
            Refresh();
        }
    }

    private int Count => items?.Count ?? 0;
    private Vector2 Step => cell!.Get<Box>()!.Size + spacing;
    private Vector2 ViewSize => Node.Parent!.GetOrAdd<Box>().Rect.Size;
    private int Along => (int)axis;
    private float Offset => axis == Axis.Vertical ? Box.At.Y : -Box.At.X;

    public bool GetAnimPlaying() => showing is { IsDone: false };

    public Vector2 GetCellPosition(int itemIndex)
    {
        var (line, place) = Math.DivRem(itemIndex, perLine);
        return (edge + Step * Oriented(line, place)) * new Vector2(1, -1);
    }

    public Node? GetCell(int itemIndex) => live.ElementAtOrDefault(itemIndex - visibleStartIndex);

    public Node? GetCellByData(object item) => GetCell(GetIndexByData(item));

    /// <summary>
    /// The cell of an item that the player is to find. The list scrolls there once; if she then scrolls away, it lets her.
    /// </summary>
    public Node? Seek(object? item) => item is null ? null : Seek(GetIndexByData(item));

    public Node? Seek(int itemIndex)
    {
        if (itemIndex < 0 || itemIndex >= Count || !Node.ActiveInTree)
            return null;
        if (sought != items![itemIndex])
        {
            sought = items[itemIndex];
            TweenToIndex(itemIndex / perLine, ScrollToItemSeconds);
        }

        return GetCell(itemIndex);
    }

    public int GetIndexByData(object item) => items?.IndexOf(item) ?? -1;

    public int GetCellIndex(Node? liveCell) => live.IndexOf(liveCell!) is >= 0 and var slot ? visibleStartIndex + slot : -1;

    public List<object> GetCellsData() => items?.Cast<object>().Skip(visibleStartIndex).Take(live.Count).ToList() ?? [];

    public void Refresh()
    {
        for (var slot = 0; slot < live.Count; slot++)
            Refresh(visibleStartIndex + slot);
    }

    public void Refresh(int itemIndex)
    {
        if (itemIndex < Count && GetCell(itemIndex) is { } shown)
            SendCellMessage(shown, items![itemIndex]!);
    }

    public void Refresh(Node? liveCell) => Refresh(GetCellIndex(liveCell));

    public void RefreshData(object item) => Refresh(GetIndexByData(item));

    public void ResetPosition()
    {
        Node.GetAbove<ScrollView>()?.Stop();
        Box.At = Vector2.Zero;
        sought = null;
    }

    /// <summary>Scrolls as little as brings that line into view.</summary>
    public void TweenToIndex(int index, float duration)
    {
        if (index < 0)
            return;
        var near = Step[Along] * index;
        var far = near + Step[Along] + edge[Along] - ViewSize[Along];
        var offset = far > Offset ? far : MathF.Min(near, Offset);
        Box.MoveTo(axis == Axis.Vertical ? Box.At with { Y = offset } : Box.At with { X = -offset }, duration).InRealTime();
    }

    public void TweenToData(object item)
    {
        if (GetIndexByData(item) is >= 0 and var index)
            TweenToIndex(index / perLine, ScrollToItemSeconds);
    }

    public void HideAllCell() => Recycle(0, live.Count);

    public void Clear()
    {
        ResetPosition();
        data = null;
        HideAllCell();
        visibleStartIndex = visibleEndIndex = 0;
        while (pools.TryPop(out var spare))
            spare.Destroy();
    }

    /// <summary>Lets the cells appear one by one, <paramref name="speed"/> of them in a second.</summary>
    public Routine PlayCellShowAnim(float speed, float delay = 0)
    {
        StopCellShowAnim();
        return showing = Run(Reveal(speed * defalutAnimSpeed, delay * defalutAnimDelay));
    }

    public void StopCellShowAnim() => showing?.Stop();

    /// <summary>Call it before the items are sorted again, and <see cref="PlayCellMoveAnim"/> after.</summary>
    public void CacheOldIndex(Func<object, object> keyOf)
    {
        oldOrder = (keyOf, []);
        for (var index = 0; index < Count; index++)
            oldOrder.Value.Indices.TryAdd(keyOf(items![index]!), index);
    }

    /// <summary>Slides each cell from where its item was; those of new items go to <paramref name="newCellAction"/>.</summary>
    public void PlayCellMoveAnim(Action<Node>? newCellAction, float durTime)
    {
        if (oldOrder is not var (keyOf, indices))
            return;
        oldOrder = null;
        UpdateChildren();
        for (var index = visibleStartIndex; GetCell(index) is { } moved; index++)
        {
            if (!indices.TryGetValue(keyOf(items![index]!), out var oldIndex))
            {
                newCellAction?.Invoke(moved);
                continue;
            }

            var box = moved.Get<Box>()!;
            box.At = GetCellPosition(oldIndex);
            box.MoveTo(GetCellPosition(index), durTime).InRealTime();
        }

        Run(OLUIRoot.DisableEventSystemForWhile(durTime));
    }

    /// <summary>Brings the live cells in line with what is in view.</summary>
    public void UpdateChildren()
    {
        if (cell is null || items is null)
            return;
        if (perLine != CellsInLine())
        {
            HideAllCell();
            DataChange();
        }

        var firstLine = Math.Max((int)MathF.Floor((Offset - edge[Along]) / Step[Along]), 0);
        var lines = (int)MathF.Ceiling(ViewSize[Along] / Step[Along]) + 1;
        visibleEndIndex = Math.Min((firstLine + lines) * perLine, Count);
        var start = Math.Min(firstLine * perLine, visibleEndIndex);
        var end = GetAnimPlaying() ? Math.Clamp(animIndex + 1, start, visibleEndIndex) : visibleEndIndex;

        var kept = Math.Clamp(end - visibleStartIndex, 0, live.Count);
        Recycle(kept, live.Count - kept);
        Recycle(0, Math.Clamp(start - visibleStartIndex, 0, live.Count));
        visibleStartIndex = live.Count == 0 ? start : Math.Max(visibleStartIndex, start);

        while (visibleStartIndex > start)
            CreateCell(slot: 0, --visibleStartIndex, ScrollFromTopAnimName);
        while (start + live.Count < end)
            CreateCell(live.Count, start + live.Count, GetAnimPlaying() ? ShowAnimName : ScrollFromBottomAnimName);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Box.Dock = Dock.TopLeft;
        cell?.Active = false;
    }

    protected override void OnLateStep() => UpdateChildren();

    private Vector2 Oriented(float along, float across) => axis == Axis.Vertical ? new(across, along) : new(along, across);

    private int CellsInLine()
    {
        if (columnCount > 0 || cell is null)
            return Math.Max(1, columnCount);
        var room = (ViewSize - 2 * edge + spacing) / Step;
        return Math.Max(1, (int)room[1 - Along]);
    }

    private void DataChange()
    {
        perLine = CellsInLine();
        Box.Size = Step * Oriented(MathF.Ceiling((float)Count / perLine), perLine) - spacing + 2 * edge + Oriented(tail, 0);
    }

    private IEnumerator<Wait> Reveal(float speed, float delay)
    {
        animIndex = -1;
        HideAllCell();
        yield return Wait.RealSeconds(delay);
        for (animIndex = visibleStartIndex; animIndex < Math.Max(visibleEndIndex, visibleStartIndex + 1); animIndex++)
        {
            animIndex = Math.Max(animIndex, visibleStartIndex);
            yield return Wait.RealSeconds(1 / speed);
        }
    }

    private void Recycle(int slot, int count)
    {
        for (var i = slot; i < slot + count; i++)
        {
            Tweens.StopAll(live[i].Get<Box>()!);
            live[i].Active = false;
            pools.Push(live[i]);
        }

        live.RemoveRange(slot, count);
    }

    private void CreateCell(int slot, int itemIndex, string? state)
    {
        var made = pools.TryPop(out var spare) ? spare : cell!.Copy(Node);
        var box = made.Get<Box>()!;
        box.Dock = Dock.TopLeft;
        box.At = GetCellPosition(itemIndex);
        made.Active = true;
        live.Insert(slot, made);
        SendCellMessage(made, items![itemIndex]!);
        if (made.Get<StateMachine>() is { } machine && !string.IsNullOrEmpty(state))
            machine.Play(state);
    }

    private void SendCellMessage(Node shown, object item)
    {
        shown.Get<ILoopCell>()?.OnDataChange(item);
        DataChangeCallback?.Invoke(shown, item);
    }
}
