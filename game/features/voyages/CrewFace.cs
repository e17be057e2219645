namespace Tideward.Features.Voyages;

/// <summary>A pilot who goes or could go, or a free place.</summary>
public sealed class CrewFace : Component
{
    [Part(".")] public Button button = null!;
    [Part(".")] private Image frame = null!;
    [Part] private Node window = null!, skill = null!, order = null!;
    [Part] private Image icon = null!;
    [Part] private Label level = null!;
    [Part] private IconSwitcher profession = null!;

    /// <summary>Null for a free place.</summary>
    public ProtoGirl? Pilot { get; private set; }

    /// <summary>The pilot's place among the chosen; 0 for none.</summary>
    public int Order
    {
        set
        {
            order.Active = button.Selected = value > 0;
            order.Require<Label>("number").Text = $"{value}";
        }
    }

    public bool IsBlocked
    {
        set => Node.GetOrAdd<Group>().Alpha = value ? 0.5f : 1;
    }

    /// <param name="limit">The profession that a free place asks for; -1 for any.</param>
    public void Show(ProtoGirl? pilot, int limit, int skills)
    {
        Pilot = pilot;
        var row = pilot is null ? null : DatasManager.Get<GirlData>(pilot.Id);
        frame.Sprite = Game.Load<Sprite>(row is null ? "ui_frame_empty" : $"ui_frame_{row.GirlQualityType}");
        window.Active = row is not null;
        skill.Active = skills > 0;
        order.Active = false;
        profession.Node.Active = row is not null || limit >= 0;
        if (profession.Node.Active)
            profession.SelectIndex = row is null ? limit : (int)row.ProfessionType;
        if (pilot is not null && DataTools.GetGirlSkinDataByGrilId(pilot.Id) is { } skin)
            icon.Sprite = Game.Load<Sprite>(skin.StageHeadIcon);
        level.Text = pilot is null ? "" : $"{pilot.Level}";
    }
}
