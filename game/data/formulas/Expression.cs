using System.Text.RegularExpressions;

namespace Tideward.Data;

/// <summary>
/// A compiled formula, and the engine that evaluates the table's formulas by name. A value in the own side's map wins
/// over the formula of the same name. Inner results are bounded; only the outermost is rounded.
/// </summary>
public sealed partial class Expression
{
    private static readonly Dictionary<string, Expression> expressions =
        ExpressionData.Datas.ToDictionary(row => row.Key, row => new Expression(row.Value.Exps));

    private readonly Code[] codes;
    private readonly int stackSize;

    /// <exception cref="FormatException">An operand or a parenthesis is missing.</exception>
    public Expression(string text)
    {
        codes = ToPostfix(Tokens().Matches(text).Select(token => Code.ToCode(token.Value)));
        var height = 0;
        foreach (var code in codes)
        {
            height += code.type is CodeType.Constant or CodeType.Variable ? 1 : -1;
            stackSize = Math.Max(stackSize, height);
            if (height < 1 || code.type is CodeType.LeftParen or CodeType.RightParen)
                throw Malformed();
        }

        if (height != 1)
            throw Malformed();

        FormatException Malformed() => new($"The formula \"{text}\" is malformed.");
    }

    /// <summary>A value of one side alone. The map caches it until one of its entries changes.</summary>
    public static float Calculate(string name, PropertyMap propsA, FinalDamage? finalDamage = null)
    {
        if (!propsA.Recall(name, out var value))
        {
            value = Calculate(name, propsA, null, finalDamage);
            propsA.Remember(name, value);
        }

        return value;
    }

    public static float Calculate(string name, PropertyMap propsA, PropertyMap? propsB, FinalDamage? finalDamage)
    {
        var value = GetValue(name, CalculateRaw(name, propsA, propsB, finalDamage));
        if (float.IsNaN(value))
            return 0;
        return ExpressionData.Datas.TryGetValue(name, out var row) ? ExpressionData.Round(value, row.IntType) : value;
    }

    /// <summary>The value within the bounds of the formula of that name.</summary>
    public static float GetValue(string name, float value) =>
        ExpressionData.Datas.TryGetValue(name, out var row) ? row.Clamp(value) : value;

    /// <summary>The sum of two maps: a new one with <paramref name="isTmp"/>, else the first.</summary>
    public static PropertyMap AppendProps(PropertyMap props, PropertyMap additionalProps, bool isTmp)
    {
        var sum = isTmp ? new PropertyMap { props } : props;
        sum.Add(additionalProps);
        return sum;
    }

    /// <summary>Runs this formula. A side that is missing has no values of its own.</summary>
    public float Evaluate(PropertyMap? own, PropertyMap? other = null, FinalDamage? finalDamage = null)
    {
        Span<float> stack = stackalloc float[stackSize];
        var top = -1;
        foreach (var code in codes)
        {
            if (code.type == CodeType.Constant)
            {
                stack[++top] = code.Constant;
            }
            else if (code.type == CodeType.Variable)
            {
                var (side, opposite) = code.IsAttacker ? (own, other) : (other, own);
                stack[++top] = GetValue(code.Variable, CalculateRaw(code.Variable, side, opposite, finalDamage));
            }
            else
            {
                top--;
                stack[top] = Apply(code.type, stack[top], stack[top + 1]);
            }
        }

        return stack[0];
    }

    internal static float CalculateRaw(string name, PropertyMap? own, PropertyMap? other, FinalDamage? finalDamage)
    {
        if (own != null
            && (own.TryGetValue(name, out var value) || SpecialCalculate.TryRoll(name, own, other, finalDamage, out value)))
        {
            return value;
        }

        return expressions.TryGetValue(name, out var formula) ? formula.Evaluate(own, other, finalDamage) : 0;
    }

    private static float Apply(CodeType operation, float left, float right) => operation switch
    {
        CodeType.Add => left + right,
        CodeType.Subtract => left - right,
        CodeType.Multiply => left * right,
        _ => left / right,
    };

    /// <summary>A parenthesis without its partner stays in the result.</summary>
    private static Code[] ToPostfix(IEnumerable<Code> infix)
    {
        var output = new List<Code>();
        var waiting = new Stack<Code>();
        foreach (var code in infix)
        {
            switch (code.type)
            {
                case CodeType.Constant or CodeType.Variable:
                    output.Add(code);
                    break;
                case CodeType.LeftParen:
                    waiting.Push(code);
                    break;
                case CodeType.RightParen:
                    Release(1);
                    if (!waiting.TryPop(out _))
                        output.Add(code);
                    break;
                default:
                    Release(code.Precedence);
                    waiting.Push(code);
                    break;
            }
        }

        return [.. output, .. waiting];

        void Release(int precedence)
        {
            while (waiting.TryPeek(out var top) && top.Precedence >= precedence)
                output.Add(waiting.Pop());
        }
    }

    [GeneratedRegex(@"[-+*/~()]|[^-+*/~()]+")]
    private static partial Regex Tokens();
}
