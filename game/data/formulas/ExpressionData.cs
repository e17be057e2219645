namespace Tideward.Data;

/// <summary>How the result of a formula is rounded. Round0 and Round4 round ties to even.</summary>
public enum IntType
{
    Int,
    Ceil,
    Round0,
    Round4,
}

/// <summary>Whether a formula is computed or rolled.</summary>
public enum ValueTypes
{
    Int,
    Random,
}

/// <summary>A named formula with its rounding and its bounds.</summary>
public sealed class ExpressionData(string name, string exps, IntType intType, float? min = null, float? max = null)
{
    public static IReadOnlyDictionary<string, ExpressionData> Datas { get; } = FormulaTable.Rows().ToDictionary(row => row.Name);

    /// <summary>Counts the changes of bounds, which make cached results stale.</summary>
    internal static int Revision { get; private set; }

    public string Name => name;
    public string Exps => exps;
    public IntType IntType => intType;
    public ValueTypes ValueType { get; init; }
    public bool IfMin { get; } = min != null;
    public bool IfMax { get; } = max != null;

    public float Min
    {
        get;
        set
        {
            field = value;
            Revision++;
        }
    } = min ?? 0;

    public float Max
    {
        get;
        set
        {
            field = value;
            Revision++;
        }
    } = max ?? 0;

    public static float Round(float value, IntType intType) => intType switch
    {
        IntType.Int => (int)value,
        IntType.Ceil => MathF.Ceiling(value),
        IntType.Round0 => (float)Math.Round((double)value),
        IntType.Round4 => (float)(Math.Round(value * 10000.0) / 10000),
        _ => 0,
    };

    public float Clamp(float value)
    {
        value = IfMin ? MathF.Max(Min, value) : value;
        return IfMax ? MathF.Min(Max, value) : value;
    }
}
