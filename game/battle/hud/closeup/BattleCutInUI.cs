namespace Tideward.Battles.Hud;

/// <summary>The picture of a close-up: the pilot sweeps in with a move of her own, over her skill's name.</summary>
public sealed class BattleCutInUI : Component
{
    private const float Margin = 16;

    /// <summary>Less leaves no room for the name of her skill.</summary>
    private const float LeastWidth = 1030;

    [Part(".")] private StateMachine animator = null!;
    [Part(".")] private Box box = null!;
    [Part] private Node pilot = null!, afar = null!;
    [Part] private Box stage = null!, place = null!;
    [Part] private BattleSkillName skillName = null!;

    private readonly List<Node> figures = [];
    private BattleCloseupMirror[] mirrors = [];

    public void Play(PlayerUnit unit, Skill skill, bool facesRight) =>
        Play(unit.girlCreation.girlSkinData, unit.girlCreation.girlData.Name, skill.Info.Name, facesRight);

    public void Play(GirlSkinData skin, string who, string what, bool facesRight)
    {
        // The pool has put it at the origin of the world.
        box.At = Vector2.Zero;

        // A screen that is less wide is higher, and she would end in the middle of it.
        var growth = MathF.Max(1, MathF.Min(box.Rect.Height / stage.Size.Y, box.Rect.Width / LeastWidth));
        stage.Node.LocalScale = new Vector3(growth, growth, 1);
        stage.Size = stage.Size with { X = box.Rect.Width / growth };

        Node.LocalScale = new Vector3(facesRight ? 1 : -1, 1, 1);
        foreach (var mirror in mirrors)
            mirror.SetMirror(!facesRight);
        skillName.Play(who, what);
        animator.Play("Start");

        LetGo();
        Show(skin.Afar, afar);
        if (Show(skin.Stance, pilot) is not { } stance)
            return;

        // The band is free from this bone on. A long name shrinks to the room that is left.
        var left = stance.FindBone("words")!.Position.X * pilot.LocalScale.X;
        place.Size = new Vector2(MathF.Min(skillName.Width, stage.Rect.Width - left - Margin), 0);
        place.At = new Vector2(left + (place.Size.X - stage.Rect.Width) / 2, 0);
    }

    public void End() => animator.Play("End");

    /// <summary>The last event of the clip "End".</summary>
    public void Despawn()
    {
        LetGo();
        Game.Despawn(Node);
    }

    /// <summary>An event for clips that let the skill go on before the last shot is over.</summary>
    public void CompeleteEvent() => Battle.instance?.battleUI.closeupManage.RunCompleteAction();

    protected override void OnCreate() => mirrors = Node.GetAllBelow<BattleCloseupMirror>();

    private Skeleton? Show(string name, Node parent)
    {
        if (!Game.HasResource(name) || Game.instance.resourcePool.Spawn(name) is not { } figure)
            return null;
        figures.Add(figure);
        figure.SetParent(parent, keepWorld: false);

        // It may have stayed here since her last skill, and then the pool has moved it away from here.
        figure.LocalPosition = Vector3.Zero;
        var skeleton = figure.Get<Skeleton>()!;
        skeleton.Play("strike");
        return skeleton;
    }

    private void LetGo()
    {
        foreach (var figure in figures)
            Game.Despawn(figure);
        figures.Clear();
    }
}

/// <summary>The name of a skill, and who casts it.</summary>
public sealed class BattleSkillName : Component
{
    [Part] private UITextEffect ploit = null!, skill = null!;

    /// <summary>In the size that it is written for.</summary>
    public float Width => skill.Node.Get<Label>()!.PreferredWidth;

    public void Play(string who, string what)
    {
        ploit.text = who;
        skill.text = what;
    }
}
