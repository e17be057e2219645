namespace Tideward.UI;

/// <summary>Carries one value on an element, such as the row that a cell shows.</summary>
public sealed class UIData : Component
{
    public object? data;

    public static UIData GetUIData(Node obj) => obj.GetOrAdd<UIData>();
}
