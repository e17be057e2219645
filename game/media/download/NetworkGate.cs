namespace Tideward.Media;

/// <summary>
/// Comes before each transfer. A silent transfer waits for a local network; the others tell the player what they need.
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
