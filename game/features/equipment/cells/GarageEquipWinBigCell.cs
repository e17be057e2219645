namespace Tideward.Features.Equipment;

/// <summary>
/// The card of one piece: its name, its main value, and how well it does what its kind does. It can compare the piece with
/// another.
/// </summary>
public sealed class GarageEquipWinBigCell : Component
{
    private const int RemovalText = 10011211, AtHomeText = 10011646, SpeedText = 10011649, BlowText = 10011967, ShotsText = 10011964;
    private const int StrengthText = 10011965, LimitText = 10011966, OnceText = 10011216, NoPiercingText = 10011212;
    private const int PiercingText = 10011213, ResistanceText = 10010459, ImpactText = 10010233, SteadinessText = 10011214;
    private const int RunText = 10011215;

    private const string Rise = nameof(Palette.Enough), Fall = nameof(Palette.Short), Same = nameof(Palette.TextSoft);
    private const string Other = nameof(Palette.Accent);
    private const float CountSeconds = 1;

    [Part("Picture")] private PieceFace face = null!;
    [Part("name")] private Label title = null!;
    [Part] private Label widgetType = null!, mainProperty = null!, battlePower = null!, difference = null!;
    [Part] private Label intensifyMax = null!, atkSpeedVal = null!;
    [Part] private RatingLine first = null!, second = null!;

    /// <summary>The piece on the card. Its owner may raise its strengthening, and call <see cref="FakeRefresh"/>.</summary>
    public ProtoWidget? fakeProtoWidget { get; private set; }

    /// <param name="piece">What the card is about; one without a row is an empty slot.</param>
    /// <param name="other">What it is held against.</param>
    /// <param name="numAnim">The main value counts up.</param>
    /// <param name="recommended">The class in which the pilot is at home.</param>
    /// <param name="pilot">Who is to wear it; null for whoever does.</param>
    public WidgetData? Refresh(
        ProtoWidget piece, ProtoWidget? other = null, bool numAnim = false, EquipSubType recommended = EquipSubType.None,
        ProtoGirl? pilot = null)
    {
        fakeProtoWidget = piece;
        if (DatasManager.TryGet1<WidgetData>(piece.WidgetConfigId) is not { } row)
        {
            ShowNothing(Say(RemovalText));
            return null;
        }

        face.Node.Active = true;
        face.Show(piece, row);
        var main = DataTools.GetWidgetMainProperty(piece);
        ShowName(row, piece);
        ShowClass(row, other, recommended);
        mainProperty.Text = main?.Property?.UiDesc ?? "";
        ShowValue(main, numAnim);
        Compare(main, other);
        ShowRatings(piece, row, pilot);
        return row;
    }

    /// <summary>
    /// After the owner has raised the piece's strengthening: the new name, and the value counts up to its new height.
    /// </summary>
    public void FakeRefresh()
    {
        if (fakeProtoWidget is not { } piece || DatasManager.Get<WidgetData>(piece.WidgetConfigId) is not { } row)
            return;
        face.Show(piece, row);
        ShowName(row, piece);
        var main = DataTools.GetWidgetMainProperty(piece);
        battlePower.DONumber((int)(main?.Value ?? 0), CountSeconds);
        ShowLimit(main);
    }

    /// <summary>Shown instead of the main value for a piece that has not been made yet.</summary>
    public void ShowUnknown(string word) => battlePower.Text = word;

    /// <summary>An empty card, whose name says why.</summary>
    public void ShowNothing(string words)
    {
        face.Node.Active = false;
        title.Text = words;
        widgetType.Text = mainProperty.Text = battlePower.Text = difference.Text = intensifyMax.Text = atkSpeedVal.Text = "";
        first.Hide();
        second.Hide();
    }

    private static string Say(int text) => DataTools.GetLanguageString(text);

    private void ShowName(WidgetData row, ProtoWidget piece) =>
        title.Text = piece.StrengthLevel > 0 ? $"{row.Name} +{piece.StrengthLevel}" : row.Name;

    /// <summary>A class that isn't the worn piece's catches the eye: it changes how the pilot fights.</summary>
    private void ShowClass(WidgetData row, ProtoWidget? other, EquipSubType recommended)
    {
        var name = DatasManager.DataUtils.GetEnumString(row.EquipSubType) + (row.EquipSubType == recommended ? Say(AtHomeText) : "");
        var isOther = other is not null
            && DatasManager.TryGet1<WidgetData>(other.WidgetConfigId) is { } worn && worn.EquipSubType != row.EquipSubType;
        widgetType.Text = isOther ? Game.ToColor(name, Other) : name;
    }

    private void ShowValue(MainProperty? main, bool counts)
    {
        Tweens.StopAll(battlePower);
        if (main is null)
            battlePower.Text = "?";
        else if (counts)
            battlePower.DONumber((int)main.Value, CountSeconds);
        else
            battlePower.SetNumber((int)main.Value);
    }

    private void Compare(MainProperty? main, ProtoWidget? other)
    {
        difference.Text = "";
        ShowLimit(main);
        if (other is null || main is null || DataTools.GetWidgetMainProperty(other) is not { } theirs)
            return;
        // Hit points aren't fewer than a hit rate: accessories each raise something else.
        var more = main.Property == theirs.Property ? (int)main.Value - (int)theirs.Value : 0;
        if (more != 0)
            difference.Text = Game.ToColor($"{more:+0;-0}", more > 0 ? Rise : Fall);
        var limit = main.IntensifyMax.CompareTo(theirs.IntensifyMax) switch { > 0 => Rise, < 0 => Fall, _ => Same };
        intensifyMax.Text = $"{Say(LimitText)}{theirs.IntensifyMax} ({Game.ToColor($"{main.IntensifyMax}", limit)})";
    }

    private void ShowLimit(MainProperty? main) =>
        intensifyMax.Text = main is null ? "" : $"{Say(StrengthText)}{fakeProtoWidget!.StrengthLevel}/{main.IntensifyMax}";

    private void ShowRatings(ProtoWidget piece, WidgetData row, ProtoGirl? pilot)
    {
        atkSpeedVal.Text = row.EquipType == EquipType.Weapon ? SpeedOf(WeaponHandling.Of(piece, row, pilot))
            : row.EquipType == EquipType.Accessory ? Say(OnceText)
            : "";
        first.Hide();
        second.Hide();
        switch (DatasManager.TryGet1<EquipData>(row.Model))
        {
            case EquipArmData { bulletResistance: > 0 and var resistance } arm:
                first.Show(ResistanceText, PieceRatings.Resistance.Of(resistance));
                second.Show(ImpactText, PieceRatings.Impact.Of(PieceRatings.ImpactOf(arm)));
                break;
            case EquipArmData arm:
                if (arm.GetBulletData() is { hitTimes: > 0 } bullet)
                    first.Show(PiercingText, PieceRatings.Piercing.Of(bullet.hitTimes));
                else
                    first.Show(PiercingText, Say(NoPiercingText));
                second.Show(ImpactText, PieceRatings.Impact.Of(PieceRatings.ImpactOf(arm)));
                break;
            case EquipBodyData body:
                first.Show(ResistanceText, PieceRatings.Resistance.Of(body.bulletResistance));
                break;
            case EquipLegData { components: [MoveComData move, ..] }:
                first.Show(RunText, PieceRatings.Run.Of(move.RunSpeed));
                second.Show(SteadinessText, PieceRatings.Steadiness.Of(move.HitGradeResist));
                break;
        }
    }

    private static string SpeedOf(WeaponHandling weapon) => DataTools.GetLanguageString(SpeedText, $"{weapon.Speed:0.0}")
        + (weapon is { IsEndless: false, Clip: > 0 } ? $"<size=12>・{weapon.Clip}{Say(ShotsText)}" : "")
        + "\n" + DataTools.GetLanguageString(BlowText, $"{weapon.Power:0.0#}");
}
