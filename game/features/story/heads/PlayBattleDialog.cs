namespace Tideward.Features.Story;

/// <summary>The box of one speaker over a battle: her face, her name and her line.</summary>
public sealed class PlayBattleDialog : BaseUI
{
    private const float SlotDistance = 130;

    [Part(".")] public TextAnimation text = null!;
    [Part] public DialogFigure figure = null!;
    public bool isLeft;

    /// <summary>The lines of others for which it still stays; below 1 it stays to the end.</summary>
    public int liveCount;

    [Part(".")] private Box box = null!;
    [Part] private Node black = null!;
    [Part] private Node soundText = null!;

    public int roleId { get; private set; } = -1;

    /// <summary>Its place on its side, from the top.</summary>
    public int index { get; private set; }

    public void Init(DialogRoleInfoData role, int skin, int slot)
    {
        roleId = role.ID;
        index = slot;
        box.At -= Vector2.UnitY * slot * SlotDistance;
        var hasFace = role.roleImgPath.Length > 0;
        soundText.Active = !hasFace;
        figure.Node.Active = hasFace;
        if (hasFace)
            figure.Become(role, skin);
        figure.Speech = text;
    }

    public void SetAsCurrent(bool flag) => black.Active = !flag;

    public void Leave() => Run(AnimatorUtils.Play(Node.Get<StateMachine>(), ViewMotion.Hide, Close));
}
