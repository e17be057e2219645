/*
 * Compiles and links a vertex and a fragment source into an OpenGL program and feeds it its
 * uniforms. Compile returns an instance only when linking succeeds, and the constructor then looks
 * up the place of each uniform once. For a draw, Apply makes the program current and sets
 * matrices, textures and numbers. ApplyMainTexture writes to whichever program is current, so it
 * must come after Apply.
 */
using Silk.NET.OpenGL;

namespace Tideward.Engine.Graphics;

/// <summary>A shader compiled for one pass and one set of keywords.</summary>
internal sealed unsafe class ShaderProgram
{
    private readonly uint id;
    private readonly int viewProjectionPlace;
    private readonly int texelPlace;
    private readonly (ShaderUniform Uniform, int Place)[] uniforms;

    private ShaderProgram(uint id, IEnumerable<ShaderUniform> declared)
    {
        this.id = id;
        viewProjectionPlace = PlaceOf("viewProjection");
        texelPlace = PlaceOf("texel");
        // A uniform that the linked program does not use, perhaps because a keyword left it out,
        // has place -1 and is dropped here, so Apply neither looks up its value nor spends a
        // texture unit on it.
        uniforms = [.. declared.Select(uniform => (uniform, Place: PlaceOf(uniform.Text))).Where(pair => pair.Place >= 0)];
    }

    /// <returns>The program, or null and the compiler's words.</returns>
    public static (ShaderProgram? Program, string Report) Compile(
        string vertexSource, string fragmentSource, IEnumerable<ShaderUniform> declared)
    {
        var gl = Gpu.Gl;
        var id = gl.CreateProgram();
        var report = Add(ShaderType.VertexShader, vertexSource) + Add(ShaderType.FragmentShader, fragmentSource);
        gl.LinkProgram(id);
        // A shader that failed to compile makes linking fail too, so this one check covers both
        // stages; the report already holds their logs.
        if (gl.GetProgram(id, ProgramPropertyARB.LinkStatus) != 0)
            return (new ShaderProgram(id, declared), report);
        report += gl.GetProgramInfoLog(id);
        gl.DeleteProgram(id);
        return (null, report);

        string Add(ShaderType type, string source)
        {
            var shader = gl.CreateShader(type);
            gl.ShaderSource(shader, source);
            gl.CompileShader(shader);
            gl.AttachShader(id, shader);
            var words = gl.GetShaderInfoLog(shader);

            // It stays for as long as the program does.
            gl.DeleteShader(shader);
            return words;
        }
    }

    public void Apply(in Matrix4x4 viewProjection, Material material, ShaderValues? own)
    {
        Gpu.Gl.UseProgram(id);
        SetMatrix(viewProjectionPlace, viewProjection);

        var shared = material.Values;
        var global = ShaderValues.Global;
        var textureSlot = 0;
        // Uniforms keep their values in the program between draws, and materials with the same
        // shader can share a program. Each one is therefore set every time, to a default if need
        // be, or the last material's value would remain.
        foreach (var (uniform, place) in uniforms)
        {
            var name = uniform.Name;
            switch (uniform.Kind)
            {
                case UniformKind.Texture:
                    var texture = own?.GetTexture(name) ?? shared.GetTexture(name) ?? global.GetTexture(name);
                    (texture ?? Texture.White).Bind(++textureSlot);
                    Gpu.Gl.Uniform1(place, textureSlot);
                    break;
                case UniformKind.Matrix:
                    var matrix = own?.FindMatrix(name) ?? shared.FindMatrix(name) ?? global.FindMatrix(name);
                    SetMatrix(place, matrix ?? Matrix4x4.Identity);
                    break;
                default:
                    var value = own?.FindVector(name) ?? shared.FindVector(name) ?? global.FindVector(name) ?? uniform.Default;
                    SetNumbers(place, uniform.Kind, value);
                    break;
            }
        }
    }

    public void ApplyMainTexture(Texture texture)
    {
        texture.Bind(0);
        // The size of one pixel in texture coordinates: a texture of 256 by 128 gives (1/256,
        // 1/128).
        if (texelPlace >= 0)
            SetNumbers(texelPlace, UniformKind.Vector2, new(1f / texture.Width, 1f / texture.Height, 0, 0));
    }

    private static void SetNumbers(int place, UniformKind kind, in Vector4 value)
    {
        switch (kind)
        {
            case UniformKind.Float:
                Gpu.Gl.Uniform1(place, value.X);
                break;
            case UniformKind.Vector2:
                Gpu.Gl.Uniform2(place, value.X, value.Y);
                break;
            case UniformKind.Vector3:
                Gpu.Gl.Uniform3(place, value.X, value.Y, value.Z);
                break;
            default:
                Gpu.Gl.Uniform4(place, value.X, value.Y, value.Z, value.W);
                break;
        }
    }

    // Our matrices multiply row vectors, and lie in memory as those of the shaders do, which multiply columns.
    private static void SetMatrix(int place, Matrix4x4 matrix) => Gpu.Gl.UniformMatrix4(place, 1, false, (float*)&matrix);

    private int PlaceOf(string name) => Gpu.Gl.GetUniformLocation(id, name);
}
