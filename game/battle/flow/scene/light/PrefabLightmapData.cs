namespace Tideward.Battles.Flow;

/// <summary>
/// The light that a placed piece brings with it: the colour of the hour and the haze for the whole place, and pictures of light
/// over its own drawers. Switched off, it puts back what it found.
/// </summary>
public sealed class PrefabLightmapData : Component
{
    private static readonly ShaderName Lightmap = "_Lightmap", LightmapPlace = "_LightmapPlace";

    /// <summary>Whether the place takes on <see cref="m_RenderSetting"/> and <see cref="m_FogSetting"/>.</summary>
    public bool renderSetting;

    /// <summary>Whether its drawers are lit by <see cref="m_Lightmaps"/>.</summary>
    public bool lightMapData;

    public RenderSetting m_RenderSetting = new();
    public FogSetting m_FogSetting = new();
    public RendererInfo[] m_RendererInfo = [];

    /// <summary>White leaves a drawer as it is, and black puts it in the dark.</summary>
    public Sprite[] m_Lightmaps = [];

    private readonly Dictionary<Drawer, Material> unlit = [];
    private Color? pre_RenderSetting;
    private ScreenVolume? haze;

    protected override void OnEnable()
    {
        if (renderSetting)
        {
            pre_RenderSetting ??= SceneLight.Sky;
            SceneLight.Sky = m_RenderSetting.ambientLight;
            haze ??= Node.Add<ScreenVolume>();
            haze.Flash = m_FogSetting.fogColor.WithAlpha(m_FogSetting.fog ? m_FogSetting.fogDensity : 0);
            haze.Enabled = true;
        }

        if (lightMapData)
            Array.ForEach(m_RendererInfo, Light);
    }

    protected override void OnDisable()
    {
        if (renderSetting && pre_RenderSetting is { } found)
            SceneLight.Sky = found;
        haze?.Enabled = false;
        foreach (var (drawer, material) in unlit)
            drawer.Material = material;
        unlit.Clear();
    }

    private void Light(RendererInfo info)
    {
        if (Node.Find(info.renderer)?.Get<Drawer>() is not { } drawer)
        {
            Log.Warn($" =====  空引用 {info.renderer}");
            return;
        }

        // The picture lies in the world, since a sprite's own texture points are those of its atlas.
        var (light, body) = (m_Lightmaps[info.lightmapIndex], drawer.Bounds);
        Vector2 scale = info.scale, offset = info.offset;
        var perUnit = light.Uv.Size * scale / body.Size.XY();
        var start = light.Uv.Min + light.Uv.Size * offset - body.Min.XY() * perUnit;
        unlit[drawer] = drawer.Material;
        drawer.Material = Assets.Load<Material>("Lightmapped")!;
        drawer.OwnValues.Set(Lightmap, light.Texture);
        drawer.OwnValues.Set(LightmapPlace, new Vector4(perUnit, start.X, start.Y));
    }

    /// <summary>The light of the hour.</summary>
    public sealed class RenderSetting
    {
        public Color ambientLight = Color.White;
    }

    /// <summary>A veil over the whole picture.</summary>
    public sealed class FogSetting
    {
        public bool fog;
        public Color fogColor = Color.White;

        /// <summary>From 0 to 1.</summary>
        public float fogDensity;
    }

    /// <summary>Which picture lights a drawer, and which part of it: its size and its start, in shares of the picture.</summary>
    public sealed class RendererInfo
    {
        /// <summary>The path of its node from the piece.</summary>
        public string renderer = "";

        public int lightmapIndex;
        public Float2 scale = new(1, 1), offset;
    }
}
