namespace Tideward.Battles.Hud;

/// <summary>The picture of a close-up: the pilot sweeps in with a move of her own, over her skill's name.</summary>
public sealed class BattleCutInUI : Component
{
    private const float Margin = 16;

    [Part(".")] private StateMachine animator = null!;
    [Part(".")] private Box box = null!;
    [Part] private Node pilot = null!;
    [Part] private Box place = null!;
    [Part] private BattleSkillName skillName = null!;
    private BattleCloseupMirror[] mirrors = [];
    private Node? stance;

    public void Play(PlayerUnit unit, Skill skill, bool facesRight)
    {
        var girl = unit.girlCreation;
        Play(girl.girlSkinData.Stance, girl.girlData.Name, skill.Info.Name, facesRight);
    }

    public void Play(string stanceName, string who, string what, bool facesRight)
    {
        // The pool has put it at the origin of the world.
        box.At = Vector2.Zero;

        Node.LocalScale = new Vector3(facesRight ? 1 : -1, 1, 1);
        foreach (var mirror in mirrors)
            mirror.SetMirror(!facesRight);
        skillName.Play(who, what);
        animator.Play("Start");

        LetGo();
        stance = Game.instance.resourcePool.Spawn(stanceName);
        if (stance?.Get<Skeleton>() is not { } figure)
            return;
        stance.SetParent(pilot, keepWorld: false);
        figure.Play("strike");

        // The band is free from this bone on. A long name shrinks to the room that is left.
        var left = figure.FindBone("words")!.Position.X * pilot.LocalScale.X;
        place.Size = new Vector2(MathF.Min(skillName.Width, box.Rect.Width - left - Margin), 0);
        place.At = new Vector2(left + (place.Size.X - box.Rect.Width) / 2, 0);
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

    private void LetGo()
    {
        if (stance is not null)
            Game.Despawn(stance);
        stance = null;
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
