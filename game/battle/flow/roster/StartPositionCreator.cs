/*
 * Computes where each pilot of a squad stands, once, in the constructor; the other instance
 * methods only read the stored positions. Pilots are sorted into columns by weapon reach, then
 * columns are spread along x around the start position and rows along z.
 */
namespace Tideward.Battles.Flow;

/// <summary>The squad's formation: up to three columns by the reach of the weapons, each of up to three rows.</summary>
public sealed class StartPositionCreator
{
    private const float xSpace = 10;
    private const float RowDepth = 17;
    private const int Rows = 3;

    private readonly Dictionary<int, Vector3> positions = [];

    public StartPositionCreator(IEnumerable<GirlCreation?> girls, Vector3 startPosition, bool faceToRight = true)
    {
        var columns = new SortedDictionary<DistanceType, List<GirlCreation>>();
        foreach (var girl in girls.OfType<GirlCreation>())
        {
            var key = GetWeaponDistanceTypeData(girl);
            // Pilots are placed in the order given, so the latecomer to a full column moves: a
            // fourth one for the middle goes to the back, and a fourth for another column goes to
            // the middle.
            if (columns.GetValueOrDefault(key)?.Count >= Rows)
                key = key == DistanceType.Middle ? DistanceType.Back : DistanceType.Middle;
            columns.TryAdd(key, []);
            columns[key].Add(girl);
        }

        foreach (var (key, column) in columns)
        {
            // The keys are sorted, so this is halfway between the outermost columns. With keys 1
            // and 3 it is 2, which puts them at +10 and -10 from the start when facing right; a
            // lone column stands exactly at the start.
            var middle = ((int)columns.Keys.First() + (int)columns.Keys.Last()) / 2f;
            var x = startPosition.X + (middle - (int)key) * (faceToRight ? xSpace : -xSpace);
            foreach (var (row, girl) in column.Index())
            {
                // Three rows stand at 17, 0 and -17, two at 17 and -17. A lone pilot is handled
                // apart because the division would be by zero.
                var z = column.Count == 1 ? 0 : Maths.Lerp(RowDepth, -RowDepth, row / (column.Count - 1f));
                positions[girl.UniqueIndex] = new Vector3(x, startPosition.Y, z);
            }
        }
    }

    /// <summary>A weapon without a reach counts as one for the middle.</summary>
    public static DistanceType GetWeaponDistanceTypeData(GirlCreation creation) =>
        creation.GetWidgetDataByWidgetType(WidgetType.Weapon) is { DistanceType: not DistanceType.None } weapon
            ? weapon.DistanceType
            : DistanceType.Middle;

    /// <summary>
    /// Takes the pilot's UniqueIndex, not her girlID, and throws for one who was not in the squad.
    /// </summary>
    public Vector3 GetStartPositionByGirlID(int uniqueGirlID) => positions[uniqueGirlID];

    /// <summary>The least and the greatest x of the formation.</summary>
    public Vector2 GetPositionEdgeX()
    {
        // Without positions these starting values are returned as they are, with the least above
        // the greatest.
        var edges = new Vector2(float.MaxValue, float.MinValue);
        foreach (var position in positions.Values)
            edges = new Vector2(MathF.Min(edges.X, position.X), MathF.Max(edges.Y, position.X));
        return edges;
    }
}
