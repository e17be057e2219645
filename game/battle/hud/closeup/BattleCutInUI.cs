namespace Tideward.Battles.Hud;

/// <summary>The picture of a close-up: the pilot sweeps in from behind her mecha, with her skill's name.</summary>
public sealed class BattleCutInUI : Component
{
    [Part(".")] private StateMachine animator = null!;
    [Part(".")] private Box box = null!;
    [Part] private RawImageLoader pilot = null!;
    [Part] private BattleSkillName skillName = null!;
    private BattleCloseupMirror[] mirrors = [];

    public void Play(PlayerUnit unit, Skill skill, bool facesRight)
    {
        // The pool has put it at the origin of the world.
        box.At = Vector2.Zero;

        Node.LocalScale = new Vector3(facesRight ? 1 : -1, 1, 1);
        foreach (var mirror in mirrors)
            mirror.SetMirror(!facesRight);
        pilot.AssetName = unit.girlCreation.girlSkinData.Cartoon;
        skillName.Play(unit, skill);
        animator.Play("Start");
    }

    public void End() => animator.Play("End");

    /// <summary>The last event of the clip "End".</summary>
    public void Despawn() => Game.Despawn(Node);

    /// <summary>An event for clips that let the skill go on before the last shot is over.</summary>
    public void CompeleteEvent() => Battle.instance?.battleUI.closeupManage.RunCompleteAction();

    protected override void OnCreate() => mirrors = Node.GetAllBelow<BattleCloseupMirror>();
}

/// <summary>The name of a skill, and who casts it.</summary>
public sealed class BattleSkillName : Component
{
    [Part] private UITextEffect ploit = null!, skill = null!;

    public void Play(PlayerUnit unit, Skill skillData)
    {
        ploit.text = unit.girlCreation.girlData.Name;
        skill.text = skillData.Info.Name;
    }
}
