namespace Tideward.Features.Harbour;

/// <summary>The pilot who was tapped last in the crew list: what she is like, and what each of her base skills does.</summary>
public sealed class SelectedPilot : Component
{
    /// <summary>The height without skills, and what each adds.</summary>
    private const float Head = 110, Line = 64;

    [Part(".")] private Box box = null!;
    [Part] private Image portrait = null!, chip = null!;
    [Part] private Label pilotName = null!, nature = null!, natureDesc = null!, energyText = null!;
    [Part] private Node none = null!;
    [Part] private BaseSkillLine[] skills = [];

    private int pilot;

    /// <summary>0 while it is hidden.</summary>
    public int Shown => Node.Active ? pilot : 0;

    /// <summary>What is of use in the room stands first.</summary>
    public void Show(ProtoGirl pilot, MCVRoomData room)
    {
        this.pilot = pilot.Id;
        Node.Active = true;
        var row = DatasManager.Get<GirlData>(pilot.Id)!;
        portrait.ShowHead(pilot);
        chip.ShowNature(nature, row.MainNature);
        pilotName.Text = row.Name;
        natureDesc.Text = DatasManager.TryGet1<MCVNatureIdData>(row.MainNature)?.NatureDesc ?? "";
        energyText.Text = $"{pilot.Energy}/{pilot.EnergyLimit()}";

        var known = pilot.UsedSkillIDs.Select(DatasManager.TryGet1<MCVGirlSkillData>).OfType<MCVGirlSkillData>()
            .Select(skill => (Skill: skill, Fits: BaseCarManager.IsOfUse(skill.ID, room)))
            .OrderByDescending(skill => skill.Fits).ToList();
        none.Active = known.Count == 0;
        box.Height = Head + Line * Math.Max(1, known.Count);
        foreach (var (index, line) in skills.Index())
        {
            line.Node.Active = index < known.Count;
            if (line.Node.Active)
                line.Show(known[index].Skill, known[index].Fits);
        }
    }
}

/// <summary>A base skill and what it does, in gold where that helps.</summary>
public sealed class BaseSkillLine : Component
{
    private static readonly Color Useful = Palette.Buoy, Idle = Color.FromHex(0xCDBF9F);

    [Part] private Image disc = null!, icon = null!;
    [Part] private Label skillName = null!, desc = null!;

    public void Show(MCVGirlSkillData skill, bool isOfUse)
    {
        disc.Color = isOfUse ? Useful : Idle;
        icon.Sprite = Game.Load<Sprite>(skill.SkillIcon);
        (skillName.Text, desc.Text) = (skill.SkillName, skill.SkillDesc);
    }
}
