/*
 * Turns GLSL text into linked programs on demand. The constructor only scans the text for uniforms
 * and tested keywords. ProgramFor turns the keywords that are on for a draw into a bit mask and
 * looks up the program for that pass and mask, calling Compile when there is none. Compile joins
 * defines, prelude and code, and falls back on the default material's program if they do not
 * compile.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Tideward.Engine.Graphics;

/// <summary>
/// GLSL that defines <c>vec4 shade()</c>, the colour of one pixel; shaders/Prelude.frag lists what it is given. It is
/// compiled when first drawn, once for each <c>PASS</c> and each set of the keywords that it tests with <c>#ifdef</c>.
/// </summary>
[AssetKind(".glsl")]
public sealed partial class Shader : Asset
{
    private static readonly Dictionary<string, Shader> BuiltIns = [];

    private readonly string code;
    private readonly ShaderUniform[] uniforms;
    /// <summary>
    /// A keyword's place in this array is its bit in the mask, so the order must hold for as long
    /// as programs are cached.
    /// </summary>
    private readonly (string Text, ShaderName Name)[] keywords;
    private readonly Dictionary<(int Pass, int Keywords), ShaderProgram> programs = [];
    private int context;

    public Shader(string code)
    {
        this.code = code;
        uniforms = ShaderUniform.FindAll(code);
        var tested = KeywordTest().Matches(code).Select(match => match.Groups[1].Value).Distinct();
        keywords = [.. tested.Select(text => (text, new ShaderName(text)))];
    }

    public static Shader Read(AssetSource source) => new(source.ReadText());

    /// <summary>The shader of that name in the content, else among the engine's own; null when neither has it.</summary>
    public static Shader? Find(string name) =>
        Assets.Load<Shader>(name) ?? (Embedded($"{name}.glsl") is null ? null : BuiltIn(name));

    public bool Has(ShaderName name) => Array.Exists(uniforms, uniform => uniform.Name == name);

    internal static Shader BuiltIn(string name)
    {
        lock (BuiltIns)
        {
            return BuiltIns.GetValueOrDefault(name) ?? (BuiltIns[name] = new Shader(Embedded($"{name}.glsl")!) { Name = name });
        }
    }

    internal ShaderProgram ProgramFor(Material material, ShaderValues? own, int pass)
    {
        // Program ids mean something only in the context that made them, so a new context empties
        // the cache.
        if (context != Gpu.Context)
        {
            context = Gpu.Context;
            programs.Clear();
        }

        var switchedOn = 0;
        for (var i = 0; i < keywords.Length; i++)
        {
            var name = keywords[i].Name;
            // One of the three is enough, so a drawer can switch a keyword on but not off. With
            // the first and third on, the mask is 5.
            if (material.Values.HasKeyword(name) || ShaderValues.Global.HasKeyword(name) || own?.HasKeyword(name) == true)
                switchedOn |= 1 << i;
        }

        // A fallback is stored under this key as well, so a broken variant is compiled and logged
        // once per context, not at every draw.
        return programs.TryGetValue((pass, switchedOn), out var program)
            ? program
            : programs[(pass, switchedOn)] = Compile(pass, switchedOn);
    }

    private static string? Embedded(string file)
    {
        if (typeof(Shader).Assembly.GetManifestResourceStream(file) is not { } stream)
            return null;
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }

    [GeneratedRegex(@"(?:#ifn?def\s+|defined\s*\(\s*)(\w+)")]
    private static partial Regex KeywordTest();

    private ShaderProgram Compile(int pass, int switchedOn)
    {
        var source = new StringBuilder($"#version 330\n#define PASS {pass}\n");
        for (var i = 0; i < keywords.Length; i++)
        {
            if ((switchedOn & 1 << i) != 0)
                source.Append($"#define {keywords[i].Text}\n");
        }

        source.Append(Embedded("Prelude.frag")).Append("#line 1\n").Append(code);
        var (program, report) = ShaderProgram.Compile(Embedded("Corners.vert")!, source.ToString(), uniforms);
        if (program is not null)
            return program;

        var problem = $"{Source?.Path ?? Name}: The shader does not compile. {report}";
        // The default shader has nothing to fall back on: the call below would lead back here
        // without end.
        if (this == Material.Default.Shader)
            throw new InvalidOperationException(problem);

        Log.Error(problem);
        return Material.Default.Shader.ProgramFor(Material.Default, null, 0);
    }
}
