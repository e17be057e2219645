namespace Tideward.Data;

/// <summary>The records of one block of an answer, and the ways in which they enter the player model.</summary>
internal readonly struct RecordBlock(List<ProtoBase> records)
{
    /// <summary>Records of a kind that this client does not know are left out.</summary>
    public List<T> All<T>() => [.. records.OfType<T>()];

    public bool HasOtherThan<T>() => !records.TrueForAll(record => record is T);

    public T? First<T>() => records.OfType<T>().FirstOrDefault();

    /// <summary>An empty block leaves the member as it is, and answers false.</summary>
    public bool FirstInto<T>(ref T member) where T : ProtoBase?
    {
        if (First<T>() is not { } first)
            return false;

        member = first;
        return true;
    }

    public void Into<TKey, T>(Dictionary<TKey, T> map, Func<T, TKey> key, Func<T, bool>? isDeleted = null) where TKey : notnull
    {
        foreach (var record in records.OfType<T>())
        {
            if (isDeleted?.Invoke(record) == true)
                map.Remove(key(record));
            else
                map[key(record)] = record;
        }
    }
}
