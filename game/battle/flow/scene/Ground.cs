namespace Tideward.Battles.Flow;

/// <summary>
/// The one floor of a battle scene. Units stand at its height, and its shape is what a touch on the field hits.
/// </summary>
public sealed class Ground : Component
{
    public const string LayerName = "SceneObj";

    public static Ground? Instance { get; private set; }

    protected override void OnCreate()
    {
        if (Instance.IsAlive())
            throw new InvalidOperationException("场景中只能有一个Ground脚本，请删除多余脚本！");
        Instance = this;
        Battle.groundY = Node.Position.Y;
        Battle.groundZ = Node.Position.Z;
        Node.Layer = Layers.Named(LayerName);
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
