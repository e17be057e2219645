namespace Tideward.Features.Pilots;

/// <summary>
/// A pilot, wherever pilots are listed. Parts that a template leaves out are not shown: a flag has her whole figure, a cell only
/// her face.
/// </summary>
public sealed class PilotCell : Component
{
    private const int PlainMouth = 0;

    [Part(".")] public Button button = null!;

    [Part(".", Optional = true)] private ItemFrame? frame = null;
    [Part] private Image portrait = null!;
    [Part] private Label pilotName = null!, level = null!;
    [Part(Optional = true)] private Image? back = null, camp = null;
    [Part(Optional = true)] private Label? kind = null, status = null, figure = null;
    [Part(Optional = true)] private GradePlate? grade = null;
    [Part(Optional = true)] private IconSwitcher? profession = null;
    [Part(Optional = true)] private Node? stars = null, statusPlate = null, new_img = null, chosen = null, figurePlate = null;

    /// <summary>The sprites of the backs, before the quality.</summary>
    public string backs = "ui_flag_";

    /// <summary>Whether the pilot's mouth moves while her voice is heard.</summary>
    public bool talks;

    /// <summary>Whether the pilot's whole figure is shown instead of her bust.</summary>
    public bool whole;

    /// <summary>0 while the cell is empty.</summary>
    public int GirlId { get; private set; }

    /// <summary>Why the pilot cannot be chosen, or where she is, in two to four characters.</summary>
    public string Status
    {
        set
        {
            status?.Text = value;
            statusPlate?.Active = value.Length > 0;
        }
    }

    /// <summary>The number by which the list is sorted, where it is not to be seen anyway.</summary>
    public string Figure
    {
        set
        {
            figure?.Text = value;
            figurePlate?.Active = value.Length > 0;
        }
    }

    public bool Chosen
    {
        set
        {
            chosen?.Active = value;
            button.Selected = value;
        }
    }

    public Color Tint
    {
        set => portrait.Tint = value;
    }

    public bool HasNews
    {
        set => new_img?.Active = value;
    }

    /// <summary>A pilot of the player's.</summary>
    public void Show(ProtoGirl pilot)
    {
        if (DatasManager.Get<GirlData>(pilot.Id) is { } row)
            Show(row, pilot.Level, pilot.StarLevel);
    }

    /// <summary>Any pilot; without a level it is left away.</summary>
    public void Show(GirlData pilot, int level = 0, int starLevel = 0)
    {
        GirlId = pilot.ID;
        var quality = pilot.GirlQualityType.ToString();
        if (DataTools.GetGirlSkinDataByGrilId(pilot.ID) is { } skin)
        {
            portrait.Sprite = Game.Load<Sprite>(whole ? skin.Cartoon : skin.HeadIcon_square);
            if (talks)
                portrait.Node.GetOrAdd<UIMouth>().CreateFrom(skin.ID, PlainMouth);
        }

        pilotName.Text = pilot.Name;
        this.level.Text = level > 0 ? $"{level}" : "";
        back?.Sprite = Game.Load<Sprite>(backs + quality);
        frame?.Grade = quality;
        frame?.Icon = null;
        camp?.Sprite = Game.Load<Sprite>($"{pilot.GirlCampIcon}_big");
        grade?.Grade = quality;
        profession?.SelectIndex = (int)pilot.ProfessionType;
        kind?.Text = $"{NameOf(pilot.ProfessionType)}・{NameOf(DataTools.GetProfessionDistance(pilot.ProfessionType))}";
        foreach (var (index, star) in (stars?.GetAllBelow<IconSwitcher>() ?? []).Index())
            star.SelectIndex = index < starLevel ? 1 : 0;
        (Status, Figure, HasNews) = ("", "", false);
    }

    private static string? NameOf(Enum kind) => DatasManager.DataUtils.GetEnumString(kind);
}
