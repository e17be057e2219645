/*
 * Finds the uniforms in GLSL source by pattern and records the name, type and default of each,
 * which Shader uses to check names and ShaderProgram to set values.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Engine.Graphics;

internal enum UniformKind
{
    Float,
    Vector2,
    Vector3,
    Vector4,
    Matrix,
    Texture,
}

/// <summary>A value that a shader's source declares, such as <c>uniform vec2 _Centre = vec2(0.5, 0.5);</c>.</summary>
internal sealed partial record ShaderUniform(string Text, UniformKind Kind, Vector4 Default)
{
    /// <summary>
    /// In the order of UniformKind, since Read casts the index found here to that enum; change both
    /// together.
    /// </summary>
    private static readonly string[] TypeNames = ["float", "vec2", "vec3", "vec4", "mat4", "sampler2D"];

    public ShaderName Name { get; } = Text;

    public static ShaderUniform[] FindAll(string source) => [.. Declaration().Matches(source).Select(Read)];

    private static ShaderUniform Read(Match match)
    {
        var kind = (UniformKind)Array.IndexOf(TypeNames, match.Groups["type"].Value);
        var numbers = match.Groups["number"].Captures;
        var value = Vector4.Zero;
        // The last number repeats, as in GLSL's own vec4(1), which gives (1, 1, 1, 1). Without a
        // number the default stays zero.
        for (var i = 0; i < 4 && numbers.Count > 0; i++)
            value[i] = float.Parse(numbers[Math.Min(i, numbers.Count - 1)].Value, CultureInfo.InvariantCulture);

        return new ShaderUniform(match.Groups["name"].Value, kind, value);
    }

    [GeneratedRegex(
        @"^uniform\s+(?<type>float|vec[234]|mat4|sampler2D)\s+(?<name>\w+)\s*(=\s*(vec\d\()?((?<number>-?\d*\.?\d+)[.,\s]*)+)?",
        RegexOptions.Multiline)]
    private static partial Regex Declaration();
}
