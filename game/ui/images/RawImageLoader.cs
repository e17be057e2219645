namespace Tideward.UI;

/// <summary>Loads the picture of the image beside it by name: a sprite for an image, a texture for a raw image.</summary>
public sealed class RawImageLoader : Component
{
    public bool hideContentInLoading = true;
    public bool setNativeSizeAfterLoad;

    [Part(".")] private Graphic graphic = null!;
    private string? assetName;
    private ResourceData? resourceData;

    /// <summary>The empty name and "0" show nothing.</summary>
    public string? AssetName
    {
        get => assetName;
        set
        {
            if (value == assetName)
                Node.Get<UIGlitchTransition>()?.Play();
            else
                Load(value, hideContentInLoading);
        }
    }

    /// <summary>Keeps the old picture until the new one is there.</summary>
    public void SetAsset(string? iconName) => Load(iconName, hide: false);

    public Graphic GetRawImage() => graphic;

    protected override void OnCreate() => graphic.Hidden |= assetName is null;

    protected override void OnDestroy() => resourceData?.Halt();

    private void Load(string? name, bool hide)
    {
        assetName = name;
        resourceData?.Halt();
        graphic.Hidden |= hide;
        if (name is null or "" or "0")
            return;
        var kind = graphic is RawImage ? typeof(Texture) : typeof(Sprite);
        resourceData = Game.Load(name, kind, Show, ParallelGroup.Icon, isTemp: true);
    }

    private void Show(Asset? picture)
    {
        if (IsGone)
            return;
        UGUITools.SetPicture(Node, picture, setNativeSizeAfterLoad);
        graphic.Hidden = picture is null;
        Node.Get<UIGlitchTransition>()?.Play();
    }
}
