namespace Tideward.Media;

/// <summary>
/// Makes room for the mouth that the skeleton above has in a slot: it hides its own picture and makes the other opaque.
/// </summary>
public sealed class FollowMouth : MouthView
{
    public string shotName = "";

    protected override bool Listens => false;

    protected override void OnEnable()
    {
        base.OnEnable();
        Node.Get<Drawer>()?.Enabled = false;
        Node.GetAbove<Skeleton>()?.FindSlot(shotName)?.Alpha = 1;
    }
}
