namespace Tideward.Battles.Hud;

/// <summary>The round button of a pilot's skill. Its rim fills with her power, and it lights up when she can cast.</summary>
public sealed class SkillDisc : Component
{
    private const float SeeThrough = 0.5f, FadePerSecond = 3;

    private static readonly Color Dimmed = new(0.5f, 0.52f, 0.62f);

    /// <summary>The disc's colour for each profession.</summary>
    public Color[] colors = [];

    [Part(".")] private Group whole = null!;
    [Part(".")] private Box box = null!;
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
    public void Step(float power, bool ready, bool isRight)
    {
        justRight.Active = isRight;
        spr_skill2.FillAmount = power;
        spr_skill2.Hidden = lightSkill.Active = ready;
        face.Tint = icon.Tint = ready ? Color.White : Dimmed;
        var units = Battle.instance.unitManager;
        var alpha = Hides(units.players) || Hides(units.enemys) ? SeeThrough : 1;
        whole.Alpha = Maths.MoveTowards(whole.Alpha, alpha, FadePerSecond * Clock.RealDelta);
    }

    /// <summary>Whether somebody who fights on the nearest lane stands behind the disc.</summary>
    private bool Hides<T>(List<T> units)
        where T : BaseUnit
    {
        var rect = box.ScreenRect;
        foreach (var unit in units)
        {
            if (unit.isDead)
                continue;
            var feet = Battle.SceneCamera.WorldToScreen(unit.Position);
            if (feet.X > rect.Min.X && feet.X < rect.Max.X && feet.Y < rect.Max.Y && unit.PointOnScreen.Y > rect.Min.Y)
                return true;
        }

        return false;
    }
}
