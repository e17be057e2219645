using System.Collections;
using System.Reflection;

namespace Tideward.Server;

/// <summary>A <see cref="Shelf{T}"/> of any kind.</summary>
internal interface IShelf
{
    /// <summary>
    /// Writes what differs from the stored state, and answers with those records, removed ones marked as deleted. Of a kind that
    /// has no such mark, removed ones are left out: the client would take them for new.
    /// </summary>
    List<object> Save();
}

/// <summary>
/// A player's records of one kind, oldest first, for the length of one request. Change them in place. Most requests need a few of many,
/// so each is read only when it is asked for.
/// </summary>
internal sealed class Shelf<T> : IShelf, IEnumerable<T> where T : class, IStoredRecord
{
    private static readonly PropertyInfo? Key = typeof(T).GetProperty("Id") ?? typeof(T).GetProperty("ID");
    private static readonly PropertyInfo? State = typeof(T).GetProperty(nameof(ProtoItem.State));

    private readonly Database database;
    private readonly long user;
    private readonly Dictionary<string, byte[]> stored = [];
    private readonly OrderedDictionary<string, Lazy<T>> records = [];

    public Shelf(Database database, long user)
    {
        (this.database, this.user) = (database, user);
        const string sql = "SELECT id, body FROM records WHERE user = $1 AND kind = $2 ORDER BY rowid";
        foreach (var (id, body) in database.Query(sql, row => (row.GetString(0), (byte[])row[1]), user, T.TableName))
        {
            stored[id] = body;
            records[id] = new(() => ProtoUtils.Decode<T>(body), isThreadSafe: false);
        }
    }

    public int Count => records.Count;

    public T? Find(object? id) => records.GetValueOrDefault(id?.ToString() ?? "")?.Value;

    /// <summary>Refuses the request when the player has no such record.</summary>
    public T Require(object? id) => Find(id) ?? throw new Refusal(ErrorCode.NotExists);

    public T Add(T record)
    {
        (record as ProtoBase)?.UserId = user;
        records.Add(KeyOf(record), new(record));
        return record;
    }

    /// <summary>The record with the id of this one; this one itself if there was none.</summary>
    public T FindOrAdd(T fresh) => Find(KeyOf(fresh)) ?? Add(fresh);

    public void Remove(T record) => records.Remove(KeyOf(record));

    public void RemoveAll(Func<T, bool> which) => this.Where(which).ToList().ForEach(Remove);

    public List<object> Save()
    {
        const string write = "INSERT INTO records VALUES ($1, $2, $3, $4, $5) ON CONFLICT DO UPDATE SET body = $4, sum = $5";
        List<object> changed = [];
        foreach (var (id, read) in records.Where(entry => entry.Value.IsValueCreated))
        {
            var record = read.Value;
            var body = ProtoUtils.Encode(record);
            if (stored.TryGetValue(id, out var before) && before.SequenceEqual(body))
                continue;

            database.Execute(write, user, T.TableName, id, body, Database.SumOf(body));
            stored[id] = body;
            changed.Add(record);
        }

        foreach (var (id, body) in stored.Where(entry => !records.ContainsKey(entry.Key)).ToList())
        {
            database.Execute("DELETE FROM records WHERE user = $1 AND kind = $2 AND id = $3", user, T.TableName, id);
            stored.Remove(id);
            if (MarkDeleted(ProtoUtils.Decode<T>(body)) is { } removed)
                changed.Add(removed);
        }

        return changed;
    }

    public IEnumerator<T> GetEnumerator() => records.Values.Select(record => record.Value).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private static string KeyOf(T record) => Key?.GetValue(record)?.ToString() ?? "";

    private static T? MarkDeleted(T record)
    {
        (record as ProtoMail)?.IsDeleted = true;
        State?.SetValue(record, ObjState.Deleted);
        return record is ProtoMail || State is not null ? record : null;
    }
}
