namespace Tideward.Media;

/// <summary>
/// Stands before each transfer: a silent one waits for a local network, an open one tells the player what it needs.
/// </summary>
internal sealed class NetworkGate(bool silent)
{
    private bool hasWarned;

    public IEnumerator<Wait> Pass()
    {
        if (Device.Network == NetworkState.Local)
            yield break;
        if (silent)
        {
            yield return Wait.Until(() => Device.Network == NetworkState.Local);
        }
        else if (Device.Network == NetworkState.None)
        {
            yield return ContentAlert.Confirm(ContentAlert.NoNetwork);
        }
        else if (!hasWarned)
        {
            yield return ContentAlert.Confirm(ContentAlert.MeteredNetwork);
            hasWarned = true;
        }
    }
}
