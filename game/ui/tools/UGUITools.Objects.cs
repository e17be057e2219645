namespace Tideward.UI;

// Making, placing and measuring elements.
public static partial class UGUITools
{
    /// <summary>An active copy of an element of a view; with a position, that is its place against its anchors.</summary>
    public static Node CloneUIGameObject(Node template, Node parent, Vector2? position = null)
    {
        var copy = template.Copy(parent);
        if (position is { } at)
            Place(copy, new Vector3(at, 0));
        copy.Active = true;
        return copy;
    }

    public static T CloneUIGameObject<T>(T template, Node parent)
        where T : Component => CloneUIGameObject(template.Node, parent).Get<T>()!;

    public static Node? CloneUIGameObject(string resourceName, Node parent)
    {
        var copy = Game.Load<Template>(resourceName)?.Spawn(parent);
        copy?.Active = true;
        return copy;
    }

    /// <summary>Builds a template under a parent when it has loaded, unless the parent is gone by then.</summary>
    public static ResourceData CreatePrefabModule(
        string prefabname,
        Node parent,
        Action<Node>? endAction = null,
        string? setname = null,
        int index = 0,
        bool isShow = true,
        Vector3 position = default,
        Quaternion? rotation = null,
        ParallelGroup parallelGroup = ParallelGroup.Normal)
    {
        return Game.Load<Template>(prefabname, Build, parallelGroup);

        void Build(Template? template)
        {
            if (template is null || parent.IsGone)
                return;
            var copy = template.Spawn(parent);
            copy.Name = setname ?? prefabname;
            copy.SiblingIndex = index;
            copy.Active = isShow;
            copy.LocalScale = Vector3.One;
            copy.LocalRotation = rotation ?? Quaternion.Identity;
            Place(copy, position);
            endAction?.Invoke(copy);
        }
    }

    /// <summary>The same for a part of a view. A layer goes to the children of the copy only.</summary>
    public static ResourceData CreatePrefabModuleUI(
        string prefabname,
        Node parent,
        Action<Node>? endAction = null,
        string? setname = null,
        int index = 0,
        bool isShow = true,
        Vector2 position = default,
        ParallelGroup parallelGroup = ParallelGroup.Normal,
        int? layer = null)
    {
        return CreatePrefabModule(
            prefabname, parent, SetLayer + endAction, setname, index, isShow, new Vector3(position, 0), null, parallelGroup);

        void SetLayer(Node copy)
        {
            foreach (var child in copy.Children)
                child.Layer = layer ?? child.Layer;
        }
    }

    /// <summary>
    /// Replaces the parent's child of that name by a template, with input locked until it is there or has failed.
    /// </summary>
    public static void CreateGameObject(string assetName, string objectName, Node parent, Action<Node>? callBack = null)
    {
        parent.Find(objectName)?.Destroy();
        var inputLock = OLUIRoot.LockInput();
        Game.Load<Template>(assetName, template =>
        {
            inputLock.Dispose();
            if (template is null || parent.IsGone)
                return;
            var copy = template.Spawn(parent);
            copy.Name = objectName;
            copy.SetLayerDeep(parent.Layer);
            callBack?.Invoke(copy);
        });
    }

    public static void ClearChild(Node parent) => parent.DestroyChildren();

    /// <summary>Without an index it becomes the last child.</summary>
    public static void SetParent(Node trans, Node parent, Vector3 localPostion, Vector3 localScale, int index = -1)
    {
        trans.SetParent(parent, keepWorld: false);
        trans.LocalScale = localScale;
        Place(trans, localPostion);
        if (index >= 0)
            trans.SiblingIndex = index;
    }

    public static void SetRendererLayer(Node go, int layer) =>
        Array.ForEach(go.GetAllBelow<Drawer>(), drawer => drawer.Node.Layer = layer);

    /// <summary>The node itself keeps its own.</summary>
    public static void SetGameObjectLayer(Node trans, int layer)
    {
        foreach (var child in trans.Children)
            child.SetLayerDeep(layer);
    }

    /// <summary>
    /// Puts a panel at a place counted from the canvas's centre, but inside the canvas; the left and the top edge win.
    /// </summary>
    public static void SetPositionInScreen(Box screen, Box cavas, Vector2 orginPos)
    {
        var room = (cavas.Rect.Size - screen.Rect.Size) / 2;
        var x = MathF.Max(MathF.Min(orginPos.X, room.X), -room.X);
        var y = MathF.Min(MathF.Max(orginPos.Y, -room.Y), room.Y);
        screen.At = new Vector2(x, y);
    }

    public static Vector2 GetTextWidthAndHeight(Label txt, Box txtRect) =>
        new(MathF.Min(txt.PreferredWidth, txtRect.Rect.Width), txt.PreferredHeight);

    public static float GetNormalizeX(float dis) => Screen.Width / 1689f * dis;

    public static float GetLengthWidgth(int length) => length * 20 + 245;

    /// <summary>Reports the lower and upper edge of the viewport, in the world, whenever the view scrolls.</summary>
    public static void ScrollViewAnima(ScrollView scrollRect, Action<float, float> action)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        scrollRect.Viewport.GetWorldCorners(corners);
        var yMin = MathF.Min(corners[0].Y, corners[2].Y);
        var yMax = MathF.Max(corners[0].Y, corners[2].Y);
        scrollRect.Scrolled += _ => action(yMin, yMax);
    }

    /// <summary>A picture of what the camera sees now. The caller unloads it.</summary>
    public static Texture CaptureCamera(Camera camera, Rect rect)
    {
        var picture = new RenderTexture((int)rect.Width, (int)rect.Height);
        camera.DrawInto(picture);
        return picture;
    }

    public static Sprite? LoadSprite(string path) => Game.Load<Sprite>(path);

    public static Sprite? GetCaptureShot(int girlid)
    {
        var shot = LoadSprite($"Sprites/HangarIcon/machine_{girlid}");
        if (shot is null)
            Log.Error("未加载出图片资源");
        return shot;
    }

    private static void Place(Node node, Vector3 position)
    {
        if (node.Get<Box>() is { } box)
            box.At = position.XY();
        else
            node.LocalPosition = position;
    }
}
