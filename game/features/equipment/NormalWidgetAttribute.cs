namespace Tideward.Features.Equipment;

/// <summary>
/// Everything there is to say about a piece, in sections: what it can do, its attributes, its suit and its story. The sections
/// are lines of a column. Empty ones are left out.
/// </summary>
public sealed class NormalWidgetAttribute : Component
{
    private const int NeedText = 10011584;
    private const string TooHigh = nameof(Palette.Short);

    [Part] private Label widgetNeedTxt = null!, skills = null!, primary = null!, secondary = null!;
    [Part] private Label widgetDesc = null!, suitName = null!;
    [Part] private Button btn_suit = null!;

    /// <param name="piece">What the sections are about.</param>
    /// <param name="mecha">Whose pieces count for the suit.</param>
    /// <param name="worn">What it is held against. What only that one has is listed as lost.</param>
    public void RefreshAttribute(ProtoWidget? piece, ProtoWidgetGroup? mecha = null, ProtoWidget? worn = null)
    {
        if (piece is null || DatasManager.Get<WidgetData>(piece.WidgetConfigId) is not { } row)
            return;

        var need = piece.UseLevel < 1 ? "" : DataTools.GetLanguageString(NeedText, piece.UseLevel);
        Write(widgetNeedTxt, piece.UseLevel > DataCenter.Data.User.Level ? Game.ToColor(need, TooHigh) : need);
        var features = row.FeatureSkill.Where(id => id != 0).Select(id => DatasManager.Get<TrunkSkillData>(id));
        Write(skills, features.OfType<TrunkSkillData>().Select(skill => skill.GetTrunkSkillDesc(nameof(Palette.Tide))));

        var lost = (worn?.DeputyAttributes ?? [])
            .Where(theirs => piece.DeputyAttributes.TrueForAll(own => own.AttributeName != theirs.AttributeName));
        var attributes = piece.DeputyAttributes.Concat(lost)
            .Select(attribute => (Attribute: attribute, Row: DataTools.GetVicePropetyValueByName(attribute.AttributeName)))
            .Where(line => line.Row is not null).ToLookup(
                line => line.Row!.VicePropertyType == VicePropertyType.Primary,
                line => piece.DeputyAttributes.Contains(line.Attribute)
                    ? Compare(line.Attribute, line.Row!, row, worn)
                    : DataTools.VicePropertyDesc(line.Attribute, line.Row!, new ProtoAttribute(), out _));
        Write(primary, attributes[true]);
        Write(secondary, attributes[false]);
        Write(widgetDesc, piece.GetDesc());

        var suit = DatasManager.TryGet1<SuitData>(row.SuitID);
        btn_suit.Node.Active = suit is not null;
        if (suit is null)
            return;
        suitName.Text = $"{suit.SuitName} {WornOf(suit, mecha, row)}";
        btn_suit.OnClick = _ => OLUIPage.ShowPage<SuitAlertPage>(new SuitAlertPage.InitData(suit, mecha, row));
    }

    /// <summary>
    /// How many of its pieces the mecha wears, with the one that is looked at, and the suit's own pilot if she drives it. A mecha
    /// without a pilot stands for the stores, where nothing is worn.
    /// </summary>
    private static string WornOf(SuitData suit, ProtoWidgetGroup? mecha, WidgetData looked)
    {
        if (mecha is null)
            return "";
        var ids = WidgetGroupTools.GetWidgetDictionary(mecha).Values.Select(piece => piece.WidgetConfigId).Append(looked.ID).ToHashSet();
        var pieces = new[] { suit.SuitWeaponID, suit.SuitChestID, suit.SuitLegID, suit.SuitBackpackID }
            .Count(slot => slot.Any(ids.Contains));
        var isHers = suit.SuitType == SuitType.Exclusive && suit.SuitGirlID.Contains(mecha.GirlId);
        return $"{(mecha.GirlId == 0 ? 0 : pieces)}/{WidgetGroupTools.MainPieces}"
            + (isHers ? $"・{DatasManager.Get<GirlData>(mecha.GirlId)?.Name}" : "");
    }

    private static string Compare(ProtoAttribute attribute, VicePropertyValueData row, WidgetData piece, ProtoWidget? worn) =>
        worn is null
            ? DataTools.VicePropertyDesc(attribute, row, piece)
            : DataTools.VicePropertyDesc(
                worn.DeputyAttributes.Find(other => other.AttributeName == attribute.AttributeName) ?? new(), row, attribute, out _);

    private static void Write(Label label, IEnumerable<string> lines) => Write(label, string.Join('\n', lines));

    private static void Write(Label label, string text)
    {
        label.Text = text;
        label.Node.Active = text.Length > 0;
    }
}
