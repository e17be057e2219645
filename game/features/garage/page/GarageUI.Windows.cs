namespace Tideward.Features.Garage;

// The windows that open over the hall.
public sealed partial class GarageUI
{
    private readonly List<GarageWindow> windowList = [];

    [Part] private Node windows = null!;

    private GarageWindow? OpenWindow => windowList.Where(window => window.IsOpen).MaxBy(window => window.Node.SiblingIndex);

    /// <summary>The only one of its class, in front of the others. The first call makes it, and leaves it closed.</summary>
    /// <param name="assetName">The name of its template.</param>
    public T Window<T>(string assetName)
        where T : GarageWindow
    {
        if (windowList.OfType<T>().FirstOrDefault() is not { } window)
        {
            window = Game.Load<Template>(assetName)!.Spawn<T>(windows);
            window.garage = this;
            window.Node.Active = false;
            windowList.Add(window);
        }

        window.Node.MoveToFront();
        return window;
    }

    public T? FindWindow<T>()
        where T : GarageWindow => windowList.OfType<T>().FirstOrDefault();

    /// <summary>The class of the window that the back key would close.</summary>
    public Type? GetCurrentPanelType() => OpenWindow?.GetType();
}
