using System.Globalization;

namespace Tideward.Data;

/// <summary>The kinds of token in a formula.</summary>
public enum CodeType
{
    Constant,
    Variable,
    Add,
    Subtract,
    Multiply,
    Divide,
    LeftParen,
    RightParen,
}

/// <summary>
/// One token of a formula. A variable is read from the own side when <c>IsAttacker</c> is set, else from the other.
/// </summary>
public readonly record struct Code(CodeType type, string Variable = "", float Constant = 0, bool IsAttacker = true)
{
    private const string Signs = "+-*/()";

    internal int Precedence => type switch
    {
        CodeType.Multiply or CodeType.Divide => 2,
        CodeType.Add or CodeType.Subtract => 1,
        _ => 0,
    };

    public static Code ToCode(string token) => token switch
    {
        [var sign] when Signs.Contains(sign) => new(CodeType.Add + Signs.IndexOf(sign)),
        _ when token.All(letter => char.IsAsciiDigit(letter) || letter == '.') =>
            new(CodeType.Constant, Constant: float.Parse(token, CultureInfo.InvariantCulture)),
        [.. var name, 'B'] => new(CodeType.Variable, name, IsAttacker: false),
        [.. var name, 'A'] => new(CodeType.Variable, name),
        _ => new(CodeType.Variable, token),
    };

    public override string ToString() => type switch
    {
        CodeType.Constant => Constant.ToString(CultureInfo.InvariantCulture),
        CodeType.Variable => Variable,
        _ => Signs[type - CodeType.Add].ToString(),
    };
}
