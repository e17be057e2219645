namespace Tideward.Features.Strength;

/// <summary>
/// What a lesson points at in a box from which the player takes one thing: whatever it is, she gets no second try for weeks.
/// </summary>
public static class BoxChoice
{
    /// <summary>Such a box waits until all others are open, and all pilots aboard: only then she knows what is missing.</summary>
    public static bool IsOfPieces(ItemData box) =>
        box.UsedGetType == UsedGetType.ChooseOptionalGift && OptionalUI.OptionsOf(box).Exists(option => option.IsPiece);

    /// <summary>
    /// Gifts and stubs of those who are aboard win no fight, and a piece that nobody needs now will be better later. She keeps the box.
    /// </summary>
    public static bool Helps(ItemData box, UnusedStrength team) => BestOf(box, team) is { } best
        && (IsNewcomer(best) || (best.IsPiece && team.IsMuch(GainWith(PieceFrom(box, best), team))));

    /// <summary>The rarest pilot who isn't aboard, or else the piece that would add most to the team.</summary>
    public static Goods? BestOf(ItemData box, UnusedStrength team)
    {
        var options = OptionalUI.OptionsOf(box);
        return options.Exists(IsNewcomer)
            ? options.Where(IsNewcomer).MaxBy(option => DatasManager.Get<GirlData>(option.Pilot)!.GirlQualityType)
            : options.Cast<Goods?>().MaxBy(option => option!.Value.IsPiece ? GainWith(PieceFrom(box, option.Value), team) : 0);
    }

    private static int GainWith(ProtoWidget piece, UnusedStrength team) => team.AfterChanges.GainWith(piece);

    private static bool IsNewcomer(Goods option) => option.Pilot > 0 && !DataCenter.Data.Girls.ContainsKey(option.Pilot);

    private static ProtoWidget PieceFrom(ItemData box, Goods option) => new()
    {
        WidgetConfigId = option.Id,
        QualityType = (WidgetQualityType)box.ItemQualityType,
        Level = DataCenter.Data.User.Level,
        UseLevel = DataCenter.Data.User.Level,
    };
}
