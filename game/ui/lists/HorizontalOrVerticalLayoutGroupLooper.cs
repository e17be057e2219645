namespace Tideward.UI;

/// <summary>A long vertical list whose rows are filled by their number, on a <see cref="LoopList"/>.</summary>
public sealed class HorizontalOrVerticalLayoutGroupLooper<T>(ScrollView scrollRect, Node template)
    where T : Component
{
    /// <summary>Starts at the top; the rows of an earlier call are used again.</summary>
    public void Init(int count, Action<int, T> setter)
    {
        var list = scrollRect.Content.Node.GetOrAdd<LoopList>();
        list.cell = template;
        list.axis = LoopList.Axis.Vertical;
        template.Active = false;
        list.DataChangeCallback = (row, index) => setter((int)index, row.Get<T>()!);
        list.HideAllCell();
        list.ResetPosition();
        list.data = Enumerable.Range(0, count).ToArray();
        list.UpdateChildren();
    }
}
