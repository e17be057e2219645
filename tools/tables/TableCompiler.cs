/*
 * Collects rows and texts from outline files and from feeds, then links and serializes them. Read
 * parses the files and fills the tables through Add, which feeds call as well; Finish then swaps
 * texts for ids, checks references and writes the resources. Problems in the content gather in one
 * error list, and Finish throws if it holds any. Finish comes last and runs once, because it
 * changes the rows in place: a second run would take the ids it has stored for texts.
 */
using System.Collections;

namespace Tideward.Tools;

/// <summary>
/// Turns table and text files into the game's resources. It continues after an error, and reports all of them at the end.
/// </summary>
public sealed class TableCompiler
{
    private const int MaxErrorsShown = 30;

    private static readonly Dictionary<string, Type> RowClasses = DataClasses.All
        .Where(type => type.IsSubclassOf(typeof(BaseData)) && !type.IsAbstract)
        .DistinctBy(type => type.Name)
        .ToDictionary(type => type.Name);

    /// <summary>
    /// Keyed by the exact run-time class and then by id, so two classes may use the same id. The
    /// origin stays with the row for messages that arise long after reading.
    /// </summary>
    private readonly Dictionary<Type, Dictionary<int, (BaseData Row, Origin Origin)>> tables = [];
    private readonly List<ContentException> errors = [];
    private readonly CellReader cells = new();

    public TextTable Texts { get; } = new();

    /// <summary>Compiles files given as text; the result can be handed to <c>DatasManager.LoadNow</c>.</summary>
    public static Dictionary<string, byte[]> Compile(params IEnumerable<(string Path, string Text)> files)
    {
        var compiler = new TableCompiler();
        compiler.Read(files);
        return compiler.Finish();
    }

    /// <summary>
    /// False sorts before true, so PropertyData files lead; the sort is stable and leaves the
    /// others in the given order. Each file has its own Try, so one that fails does not stop the
    /// next.
    /// </summary>
    public void Read(IEnumerable<(string Path, string Text)> files)
    {
        // Other rows name properties, so those come first.
        foreach (var (path, text) in files.OrderBy(file => ClassNameOf(file.Path) != nameof(PropertyData)))
        {
            Action<Outline> read = Path.GetExtension(path) == ".texts" ? ReadTexts : ReadTable;
            Try("", () => read(Outline.Parse(text, path)));
        }
    }

    /// <summary>Adds a row made in code. Its text columns hold texts, as they do in a file.</summary>
    public void Add(BaseData row, Origin origin)
    {
        tables.TryAdd(row.GetType(), []);
        var table = tables[row.GetType()];
        // On a duplicate id the first row stays, and the message names where it came from.
        if (!table.TryAdd(row.ID, (row, origin)))
            errors.Add(origin.Error($"row {row.ID}: This id is taken by {table[row.ID].Origin}."));
        // Makes the property's name known to the cell reader, which turns later cells into values.
        if (row is PropertyData)
            cells.PropertyIds[row.Name] = row.ID;
    }

    /// <summary>The rows of a table so far; all those of table files are there before a feed runs.</summary>
    public IEnumerable<T> Rows<T>()
        where T : BaseData => tables.GetValueOrDefault(typeof(T))?.Values.Select(entry => (T)entry.Row) ?? [];

    /// <summary>A row that is there so far.</summary>
    public T? Find<T>(int id)
        where T : BaseData => tables.GetValueOrDefault(typeof(T))?.GetValueOrDefault(id).Row as T;

    /// <summary>Reports what a feed has found wrong with a row.</summary>
    public void Fault(BaseData row, string problem) =>
        errors.Add(tables[row.GetType()][row.ID].Origin.Error($"row {row.ID}: {problem}"));

    /// <summary>The bytes of every resource by its name.</summary>
    public Dictionary<string, byte[]> Finish()
    {
        // Linking waits until the tables are complete, since a row may refer to one from a later
        // file or feed.
        foreach (var (row, origin) in tables.Values.SelectMany(table => table.Values))
        {
            foreach (var column in DataClasses.MembersOf(row.GetType()))
                Try($"row {row.ID}, column {column.Name}: ", () => Link(row, column, origin));
            if (row is WidgetData && Has(typeof(ItemData), row.ID))
                errors.Add(origin.Error($"row {row.ID}: An item has this id too, and rewards could not tell them apart."));
        }

        // The first error gives the exception its origin, so only its problem is repeated. With 40
        // errors the message holds the first and the next 30.
        if (errors is [var first, .. var others])
        {
            var lines = others.Select(error => error.Message).Take(MaxErrorsShown).Prepend(first.Problem);
            throw first.Origin.Error(string.Join('\n', lines));
        }

        return Texts.ToResources().Concat(TableResources()).ToDictionary();
    }

    /// <summary>
    /// Cuts at the first dot, so ItemData.table and ItemData.weapons.table both fill ItemData.
    /// </summary>
    private static string ClassNameOf(string path) => Path.GetFileName(path).Split('.')[0];

    private void ReadTexts(Outline file)
    {
        foreach (var line in file.Children)
            Try("", () => Texts.Add(line.Name, TextOf(line), line.Origin));

        static string TextOf(Outline line) =>
            line is { Words: [_, var text], Settings: [], Children: [] } ? text.Text
                : throw line.Error("Write an id and a \"text\".");
    }

    private void ReadTable(Outline file)
    {
        var name = ClassNameOf(file.Origin.File);
        var type = RowClasses.GetValueOrDefault(name) ?? throw file.Error($"There is no row class {name}.");
        // Rows come lazily: a malformed line ends this file, but the rows before it are already
        // added.
        foreach (var written in TableFile.Rows(file))
        {
            var row = (BaseData)Activator.CreateInstance(type)!;
            row.ID = written.Id;
            foreach (var setting in written.Settings)
            {
                // A bad cell costs only its own column. The row is still added, so references to
                // it do not raise further errors.
                Try($"row {row.ID}, column {setting.Key}: ", () =>
                {
                    var column = Member.Require(type, setting);
                    column.Set(row, cells.Read(setting.Value, column.Type));
                });
            }

            Add(row, written.Origin);
        }
    }

    /// <summary>Gives the texts in a member their ids and checks its references, down through nested values.</summary>
    private void Link(object owner, DataMember member, Origin origin)
    {
        var value = member.Get(owner);
        // An empty text gets no id. A member that holds texts must be a string or a string array,
        // as the cast allows nothing else.
        if (value is not (null or "") && member.HoldsText(owner.GetType()))
        {
            member.Set(owner, value is string[] many ? Array.ConvertAll(many, IdOf) : IdOf((string)value));
        }
        else if (member.RefersTo is { } reference)
        {
            // Ids of zero or less count as no reference: of -1, 0 and 7 only 7 is looked up. One
            // of the named tables having the id is enough.
            var missing = reference.IdsIn(value)
                .Where(id => id > 0 && !reference.Tables.Any(table => Has(table, id))).ToList();
            if (missing.Count > 0)
            {
                var names = string.Join(" or ", reference.Tables.Select(table => table.Name));
                throw origin.Error($"There is no {names} {string.Join(", ", missing)}.");
            }
        }
        else
        {
            LinkInside(value, origin);
        }

        string IdOf(string text) => Texts.IdOf(text, origin);
    }

    /// <summary>
    /// Recurses with Link through collections and objects until it meets null, a string or a value
    /// type. A map has only its values visited, and a string within a collection is passed over
    /// here, since only a member can mark it as text. A value must not contain itself, or the
    /// recursion would not end.
    /// </summary>
    private void LinkInside(object? value, Origin origin)
    {
        if (value is ICollection items)
        {
            foreach (var item in items is IDictionary map ? map.Values : items)
                LinkInside(item, origin);
        }
        else if (value is not (null or string or System.ValueType))
        {
            Array.ForEach(DataClasses.MembersOf(value.GetType()), member => Link(value, member, origin));
        }
    }

    /// <summary>
    /// Accepts subclasses of the row class too, unlike Rows and Find, which look at the exact
    /// class.
    /// </summary>
    private bool Has(Type rowClass, int id) =>
        tables.Any(table => table.Value.ContainsKey(id) && table.Key.IsAssignableTo(rowClass));

    private Dictionary<string, byte[]> TableResources()
    {
        // Each resource gets a stream up front, so one without rows still comes out, as an empty
        // array, and TableStep finds its name.
        var resources = DatasManager.Resources.ToDictionary(name => name, _ => new MemoryStream());
        // Classes that share a resource are written one after another into its stream, the largest
        // table first.
        foreach (var (type, table) in tables.OrderByDescending(table => table.Value.Count))
        {
            // The array is created with the row's own class as element type, so the writer
            // receives that type and not BaseData[].
            var rows = (BaseData[])Array.CreateInstance(type, table.Count);
            table.Values.Select(entry => entry.Row).ToList().CopyTo(rows);
            BinaryObjects.Write(resources[DatasManager.ResourceOf(type)], rows);
        }

        return resources.ToDictionary(entry => entry.Key, entry => entry.Value.ToArray());
    }

    /// <summary>
    /// Catches only ContentException and puts the place before its problem, keeping the origin. Any
    /// other exception passes through and ends the compile.
    /// </summary>
    private void Try(string place, Action work)
    {
        try
        {
            work();
        }
        catch (ContentException error)
        {
            errors.Add(error.Origin.Error(place + error.Problem));
        }
    }
}
