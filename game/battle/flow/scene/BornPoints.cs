namespace Tideward.Battles.Flow;

/// <summary>Switches on a figure that its scene keeps hidden until it starts.</summary>
public sealed class Player01BornPoint : Component
{
    /// <summary>When empty, the first node of this name in the scene is used.</summary>
    public Node? Player01;

    protected override void OnStart()
    {
        var scene = Node;
        while (scene.Parent is { } parent)
            scene = parent;
        Player01 ??= scene.FindDeep(nameof(Player01));
        Player01?.Active = true;
    }
}

/// <summary>Gives its place in a scene to a monster's model. That is scenery: monsters that fight come in waves.</summary>
public sealed class MonsterBornPoint : Component
{
    [AssetName] public string MonsterID = "";

    protected override void OnStart()
    {
        if (Game.Load<Template>(MonsterID)?.Spawn(Node.Parent) is { } model)
        {
            model.Name = "Monster" + MonsterID;
            model.Position = Node.Position;
        }

        Node.Destroy();
    }
}
