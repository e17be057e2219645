namespace Tideward.Media;

/// <summary>
/// Gives way to the mouth that the skeleton above has in a slot: it hides its own picture and makes that one opaque.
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
