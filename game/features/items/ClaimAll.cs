namespace Tideward.Features.Items;

/// <summary>Takes one reward after another, so that they can be shown together.</summary>
public static class ClaimAll
{
    /// <summary>It ends when nothing is left, or with the first refusal. What came is then the awards of the last answer.</summary>
    /// <param name="next">Sends for the next reward; null when none waits.</param>
    public static IEnumerator<Wait> Run(Func<HttpManager.Operation?> next)
    {
        List<ProtoViewItem> gained = [];
        using (OLUIRoot.LockInput())
        {
            while (next() is { } request)
            {
                yield return request;
                if (!request.IsSuccess())
                    break;
                gained.AddRange(DataCenter.Data.protoView);
            }
        }

        DataCenter.Data.protoView = gained;
    }
}
