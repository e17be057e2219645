namespace Tideward.Features.Harbour;

/// <summary>Collects in all rooms at once, and says how many rooms have something.</summary>
public sealed class CollectButton : Component
{
    [Part(".")] public Button button = null!;
    [Part] private Node orderNum = null!;

    /// <summary>The rooms are empty now.</summary>
    public event Action? Collected;

    public void Refresh()
    {
        var rooms = BaseCarManager.GetOrderWithSourceRoom();
        Node.Active = rooms.Count > 0;
        orderNum.Require<Label>("Count").SetNumber(rooms.Count);
    }

    protected override void OnCreate() => button.OnClick = _ =>
        ServerManager.QuickCollectMCVRoom([.. BaseCarManager.GetOrderWithSourceRoom()]).successAction = _ =>
        {
            Collected?.Invoke();
            Refresh();
            OLUIPage.ShowPage<MCVOrderALLAwardAlertPage>();
        };
}
