using System.Text;
using Raylib_cs;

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
        uniforms = [.. declared.Select(uniform => (uniform, Place: PlaceOf(uniform.Text))).Where(pair => pair.Place >= 0)];
    }

    /// <summary>Null when the source does not compile; the window's log then holds the compiler's words.</summary>
    public static ShaderProgram? Compile(string vertexSource, string fragmentSource, IEnumerable<ShaderUniform> declared)
    {
        fixed (byte* vertex = Terminated(vertexSource), fragment = Terminated(fragmentSource))
        {
            var id = Rlgl.LoadShaderCode((sbyte*)vertex, (sbyte*)fragment);
            return id == 0 || id == Rlgl.GetShaderIdDefault() ? null : new ShaderProgram(id, declared);
        }
    }

    public void Apply(in Matrix4x4 viewProjection, Material material, ShaderValues? own)
    {
        Rlgl.EnableShader(id);
        SetMatrix(viewProjectionPlace, viewProjection);

        var shared = material.Values;
        var global = ShaderValues.Global;
        var textureSlot = 0;
        foreach (var (uniform, place) in uniforms)
        {
            var name = uniform.Name;
            switch (uniform.Kind)
            {
                case UniformKind.Texture:
                    var texture = own?.GetTexture(name) ?? shared.GetTexture(name) ?? global.GetTexture(name);
                    (texture ?? Texture.White).Bind(++textureSlot);
                    Rlgl.SetUniform(place, &textureSlot, (int)ShaderUniformDataType.Int, 1);
                    break;
                case UniformKind.Matrix:
                    var matrix = own?.FindMatrix(name) ?? shared.FindMatrix(name) ?? global.FindMatrix(name);
                    SetMatrix(place, matrix ?? Matrix4x4.Identity);
                    break;
                default:
                    var value = own?.FindVector(name) ?? shared.FindVector(name) ?? global.FindVector(name) ?? uniform.Default;
                    Rlgl.SetUniform(place, &value, (int)uniform.Kind, 1);
                    break;
            }
        }
    }

    public void ApplyMainTexture(Texture texture)
    {
        texture.Bind(0);
        if (texelPlace >= 0)
        {
            var texel = new Vector2(1f / texture.Width, 1f / texture.Height);
            Rlgl.SetUniform(texelPlace, &texel, (int)UniformKind.Vector2, 1);
        }
    }

    // Our matrices multiply row vectors; the library's and the shaders' multiply columns.
    private static void SetMatrix(int place, in Matrix4x4 matrix) => Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(matrix));

    private static byte[] Terminated(string text) => Encoding.UTF8.GetBytes(text + '\0');

    private int PlaceOf(string name)
    {
        fixed (byte* text = Terminated(name))
        {
            return Rlgl.GetLocationUniform(id, (sbyte*)text);
        }
    }
}
