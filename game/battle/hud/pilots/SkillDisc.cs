namespace Tideward.Battles.Hud;

/// <summary>The round button of a pilot's skill. Its rim fills with her power, and it lights up when she can cast.</summary>
public sealed class SkillDisc : Component
{
    private static readonly Color Dimmed = new(0.5f, 0.52f, 0.62f);

    /// <summary>The disc's colour for each profession.</summary>
    public Color[] colors = [];

    /// <summary>What a fallen pilot's disc is drawn with.</summary>
    public Material? fallen;

    [Part] private Image face = null!, icon = null!, spr_skill2 = null!, owner = null!;
    [Part] private Node lightSkill = null!, justRight = null!;
    [Part] private StateMachine skillEnableEff = null!;

    public void Show(PlayerUnit pilot)
    {
        face.Color = colors[(int)pilot.girlCreation.girlData.ProfessionType];
        owner.Sprite = Game.Load<Sprite>(pilot.girlCreation.girlSkinData.StageHeadIcon);
        icon.Sprite = Game.Load<Sprite>(pilot.skillManager.ActiveSkill?.Info.Icon ?? "icon_cancel");
    }

    public void Flash() => skillEnableEff.Play(ViewMotion.Show);

    /// <param name="isRight">A cast would be just right now.</param>
    public void Step(float power, bool ready, bool isRight, bool isDown)
    {
        justRight.Active = isRight;
        spr_skill2.FillAmount = power;
        spr_skill2.Hidden = lightSkill.Active = ready;
        face.Tint = icon.Tint = ready ? Color.White : Dimmed;
        face.Material = icon.Material = owner.Material = isDown ? fallen : null;
    }
}
