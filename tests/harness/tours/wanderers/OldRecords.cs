using System.Collections;
using System.Reflection;

namespace Tideward.Harness.Tours;

/// <summary>
/// The player's records that an answer of the server has replaced. What keeps one of them shows her what was so before, and acts by it.
/// </summary>
internal sealed class OldRecords
{
    /// <summary>A button's action knows the cell in which it stands, and that knows its record.</summary>
    private const int Depth = 3;

    /// <summary>
    /// What keeps one on purpose: a season's pool, until she has put away what she drew, what she has seen since the window opened, and the
    /// order in which she turns from one pilot to the next, however they grow meanwhile.
    /// </summary>
    private static readonly string[] Meant =
        ["LuckDraw.<Season>k__BackingField", "GarageEquipWin.seen", "BackPackPageUI.seen", "CharacterUI.girlList"];

    private static readonly Dictionary<Type, FieldInfo[]> FieldsOfType = [];

    /// <summary>Where each of them had its place.</summary>
    private readonly Dictionary<ProtoBase, (string, object)> old = new(ReferenceEqualityComparer.Instance);

    private Dictionary<(string, object), ProtoBase> current = Current();

    /// <summary>Looks which records have been replaced since.</summary>
    public void Look()
    {
        var now = Current();
        foreach (var (place, record) in current)
        {
            if (now.TryGetValue(place, out var newer) && newer != record)
                old[record] = place;
        }

        current = now;
    }

    /// <summary>
    /// Who on the screen keeps such a record, and which; null for nobody. What lies behind a window may wait until that closes.
    /// </summary>
    public string? Keeper() => old.Count == 0 ? null : OLUIPage.allPages
        .Where(page => page.isActive() && (page.type == UIType.PopUp || OLUIPage.GetLastPage() is not { type: UIType.PopUp }))
        .SelectMany(page => page.gameObject!.GetAllBelow<Component>()).Where(part => part.Node.ActiveInTree && !IsCovered(part))
        .Select(part => Find(part, Depth) is { } found ? $"{part.Node.Path}: {part.GetType().Name}{found}" : null)
        .FirstOrDefault(found => found is not null);

    private static bool IsCovered(Component part) =>
        part.Node.Get<Control>() is { Box: var box } && ScreenQuery.IsVisible(box) && !ScreenQuery.IsInReach(box);

    private string? Find(object holder, int depth)
    {
        foreach (var field in FieldsOf(holder.GetType()))
        {
            if (field.GetValue(holder) is { } value && FindIn(value, depth) is { } found)
                return $".{field.Name}{found}";
        }

        return null;
    }

    private string? FindIn(object value, int depth) => value switch
    {
        ProtoBase record => IsOutdated(record) ? $" is an old {record.GetType().Name}" : null,
        string => null,
        Delegate action when depth > 0 => action.GetInvocationList().Select(each => each.Target)
            .Select(target => target is null or Component or Node ? null : Find(target, depth - 1))
            .FirstOrDefault(found => found is not null),
        IDictionary pairs => FindIn(pairs.Values, depth),
        IEnumerable list => list.Cast<object?>().Select(each => each is ProtoBase ? FindIn(each, depth) : null)
            .FirstOrDefault(found => found is not null),
        _ => null,
    };

    /// <summary>An answer may bring the same again.</summary>
    private bool IsOutdated(ProtoBase record) => old.TryGetValue(record, out var place) && current.TryGetValue(place, out var newer)
        && !ProtoBufUtils.Serialize(newer, false).AsSpan().SequenceEqual(ProtoBufUtils.Serialize(record, false));

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (!FieldsOfType.TryGetValue(type, out var fields))
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            List<FieldInfo> all = [];
            for (var declaring = type; declaring is not null && declaring != typeof(Component); declaring = declaring.BaseType)
                all.AddRange(declaring.GetFields(Own));
            FieldsOfType[type] = fields =
            [
                .. all.Where(field => !field.FieldType.IsValueType && field.FieldType != typeof(string)
                    && !Meant.Contains($"{field.DeclaringType!.Name}.{field.Name}")),
            ];
        }

        return fields;
    }

    private static Dictionary<(string, object), ProtoBase> Current()
    {
        Dictionary<(string, object), ProtoBase> records = [];
        foreach (var field in typeof(DataCenter_Data).GetFields(BindingFlags.Instance | BindingFlags.Public))
        {
            switch (field.GetValue(DataCenter.Data))
            {
                case ProtoBase record:
                    records[(field.Name, "")] = record;
                    break;
                case IDictionary pairs:
                    foreach (DictionaryEntry pair in pairs)
                    {
                        // Another player is shown as she was when she was looked up.
                        if (pair.Value is ProtoBase record and not ProtoFriendInfo)
                            records[(field.Name, pair.Key)] = record;
                    }

                    break;
            }
        }

        return records;
    }
}
