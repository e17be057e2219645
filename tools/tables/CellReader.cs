/*
 * Turns the values in table cells into the objects that rows hold. Read hands a value to the
 * general reader with Resolve as its callback; Resolve picks a notation by the wanted type and
 * returns null where none applies. Grids and lists of actions call Read again for their parts, so
 * notations can nest. PropertyIds must be filled before cells that name properties are read.
 */
using Tideward.Battles.ActionTree;
using Tideward.Battles.Effects;

namespace Tideward.Tools;

/// <summary>
/// The notations that tables have beyond those of all content: grids, property sets, property names, templates and action trees.
/// </summary>
internal sealed class CellReader
{
    public Dictionary<string, int> PropertyIds { get; } = [];

    public object? Read(OutlineValue value, Type type) => OutlineValues.Read(value, type, Resolve);

    private object? Resolve(OutlineValue value, Type type)
    {
        if (type == typeof(PropertyValues))
            return ReadProperties(value);
        if (type == typeof(PrefabData) && value.Kind is ValueKind.Word or ValueKind.Quoted)
            return PrefabData.Create(value.Text);
        if (type == typeof(DisplayEffectCreateData) && value.Kind is ValueKind.Word or ValueKind.Quoted)
            return new DisplayEffectCreateData { path = PrefabData.Create(value.Text) };
        if (type == typeof(GameAction))
            return ReadAction(value);
        if (type.IsArray && type.GetArrayRank() == 2)
            return ReadGrid(value, type.GetElementType()!);
        // A property's name may stand for a number: if its id is 7, the name in a float cell gives
        // 7f. The id is converted because a boxed int cannot be unboxed as a float.
        var takesPropertyId = type == typeof(int) || type == typeof(float) || type == typeof(double);
        return takesPropertyId && PropertyIds.TryGetValue(value.Text, out var id) ? Convert.ChangeType(id, type) : null;
    }

    /// <summary>A list is a sequence and a number is a wait; any other node is written as its class.</summary>
    private GameAction? ReadAction(OutlineValue value) => value switch
    {
        { Kind: ValueKind.List } => new Sequence { childActions = (List<GameAction>)Read(value, typeof(List<GameAction>))! },
        { Kind: ValueKind.Word, Text: [>= '0' and <= '9', ..] } => new WaitAction { time = value.As<float>() },
        _ => null,
    };

    private PropertyValues ReadProperties(OutlineValue value)
    {
        if (value.Kind != ValueKind.Record)
            throw value.Origin.Error("Properties are written {name=value name=value}.");
        // Both arrays come from the same settings in the same order, so keys[i] belongs to
        // values[i].
        return new PropertyValues
        {
            keys = [.. value.Settings.Select(IdOf)],
            values = [.. value.Settings.Select(setting => setting.Value.As<float>())],
        };

        int IdOf(Setting setting) =>
            PropertyIds.TryGetValue(setting.Key, out var id) ? id
                : throw setting.Value.Origin.Error($"There is no property {setting.Key}.");
    }

    private Array ReadGrid(OutlineValue value, Type element)
    {
        // A value that is no list counts as the only row. Rows are read as one-dimensional arrays,
        // which Resolve does not send back here.
        var rows = (value.Kind == ValueKind.List ? value.Items : [value])
            .Select(row => (Array)Read(row, element.MakeArrayType())!).ToList();
        // The first row sets the width: three rows of two cells make a [3, 2] array, and an empty
        // list makes a [0, 0] one.
        var grid = Array.CreateInstance(element, rows.Count, rows.FirstOrDefault()?.Length ?? 0);
        foreach (var (y, row) in rows.Index())
        {
            if (row.Length != grid.GetLength(1))
                throw value.Origin.Error($"The rows of {value} differ in length.");
            for (var x = 0; x < row.Length; x++)
                grid.SetValue(row.GetValue(x), y, x);
        }

        return grid;
    }
}
