namespace Tideward.UI;

// Pictures that arrive while their view is already shown. T is Sprite for an image, Texture for a raw image.
public static partial class UGUITools
{
    /// <summary>The target is hidden until its picture is there, and then has scale one.</summary>
    public static ResourceData LoadPrefabImage<T>(Node target, string name)
        where T : Asset => LoadHidden<T>(target, name, nativeSize: false, () => target.LocalScale = Vector3.One);

    public static ResourceData LoadPrefabImageOriginal<T>(Node target, string name)
        where T : Asset => LoadHidden<T>(target, name, nativeSize: false, null);

    /// <summary>The target takes the picture's size, unless one is given.</summary>
    public static ResourceData LoadPrefabImageNativeSize<T>(Node target, string name, Vector2 size = default)
        where T : Asset =>
            LoadHidden<T>(target, name, nativeSize: true, size == default ? null : () => target.Get<Box>()?.Size = size);

    /// <summary>The target stays as it is while the picture loads.</summary>
    public static ResourceData? LoadPrefabImageScale<T>(Node target, string? name, Vector3 size)
        where T : Asset
    {
        if (!string.IsNullOrEmpty(name))
            return LoadInto<T>(target, name, nativeSize: false, () => target.LocalScale = size);
        Log.Error("图片名称为空！");
        return null;
    }

    public static void SetWidgetIconBig(WidgetData data, Node icon, Vector2 size) =>
        LoadPrefabImageNativeSize<Sprite>(icon, data.Icon_Large, size);

    public static void ChangeItem<T>(List<T> list, int left, int right) => (list[left], list[right]) = (list[right], list[left]);

    internal static void SetPicture(Node target, Asset? picture, bool nativeSize)
    {
        if (picture is Sprite or null && target.Get<Image>() is { } image)
        {
            image.Sprite = picture as Sprite;
            if (nativeSize)
                image.SetNativeSize();
        }
        else if (picture is Texture or null && target.Get<RawImage>() is { } raw)
        {
            raw.Texture = picture as Texture;
            if (nativeSize)
                raw.SetNativeSize();
        }
        else
        {
            Log.Error(picture is Sprite or Texture or null ? $"{target.Name} this target's component is null!" : "wrong type!");
        }
    }

    private static ResourceData LoadHidden<T>(Node target, string name, bool nativeSize, Action? then)
        where T : Asset
    {
        target.Active = false;
        return LoadInto<T>(target, name, nativeSize, then + (() => target.Active = true));
    }

    private static ResourceData LoadInto<T>(Node target, string name, bool nativeSize, Action then)
        where T : Asset => Game.Load<T>(name, picture =>
        {
            if (target.IsGone)
                return;
            SetPicture(target, picture, nativeSize);
            then();
        });
}
