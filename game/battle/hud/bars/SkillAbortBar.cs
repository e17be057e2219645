namespace Tideward.Battles.Hud;

/// <summary>Shows how much more damage will break off an enemy's skill, and how long there is to deal it.</summary>
public sealed class SkillAbortBar : Component
{
    private const float HurrySeconds = 3;

    [Part] private Meter damage = null!;
    [Part] private StateMachine bgGroundMovie = null!;
    [Part] private Label timeTxt = null!;

    /// <summary>The seconds left. In the last three the bar throbs, ever faster.</summary>
    public float TimeLimit
    {
        set
        {
            timeTxt.SetNumber(value, "0.0'S'");
            bgGroundMovie.Speed = value <= HurrySeconds ? 2 - value / HurrySeconds : 0;
        }
    }

    public float DamageProgress
    {
        set => damage.Value = value;
    }

    /// <summary>The last skill that could be broken off was not.</summary>
    public bool HasRunOut { get; set; }

    public void Show()
    {
        Node.Active = true;
        Battle.instance.battleUI.ShowSkillAbortBar();
    }

    public void Hide()
    {
        Node.Active = false;
        Battle.instance?.battleUI.HideSkillAbortBar();
    }
}
