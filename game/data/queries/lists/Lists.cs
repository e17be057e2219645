namespace Tideward.Data;

/// <summary>Waiting for several lists at once.</summary>
public static class Lists
{
    /// <summary>Asks for those that have not been asked for in this session. A routine can yield the result.</summary>
    public static ListFetch Fetch(params OperationCode[] lists)
    {
        foreach (var list in lists)
            DataTools.GetServerData(list, waitLoading: true);
        return new(lists);
    }
}

/// <summary>Lists on their way. It looks at the session's answers, so it cannot miss one or count one twice.</summary>
public readonly struct ListFetch(params OperationCode[] lists)
{
    public bool IsIn => lists.All(DataTools.HasOperation);

    /// <summary>Whether one of them will not come. The player is told why, as with every refusal.</summary>
    public bool IsRefused => !lists.All(DataTools.CheckOperation);

    public static implicit operator Wait(ListFetch fetch) => Wait.Until(() => fetch.IsIn || fetch.IsRefused);
}
