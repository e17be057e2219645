/*
 * Lets a fully strengthened piece grow by storeys, and lets its secondary attributes be rolled
 * anew. WidgetModuleLevelUp fills the current storey with experience, and WidgetBreakThrough opens
 * the next once it is full; WidgetInherit takes the storeys from another piece instead. These
 * three pass through Growing. Refitting takes two requests: WidgetRefine stores candidates, and
 * CompleteWidgetRefine takes one or keeps the old attribute, both after the checks in Refitted.
 */
namespace Tideward.Server;

/// <summary>Building on to a piece, handing its storeys over to another, and refitting its attributes.</summary>
[Operations]
internal static class StoreyOperations
{
    public static void WidgetModuleLevelUp(Player player, RequestOperation request)
    {
        var piece = Growing(player, request.Str_1);
        var fed = Gear.Spare(player, request.Str_Array, AtOnce.Fed);
        // This is the experience still missing in the current storey. At 0 the storey is full, and
        // WidgetBreakThrough has to come next.
        var left = Storeys.Height(piece) - piece.ModuleExp;
        Refusal.If(fed.Contains(piece), ErrorCode.TheSameWidgt);
        Refusal.If(left <= 0, ErrorCode.ModuleLevelMax);

        // What exceeds the storey is lost, and costs nothing.
        var useful = Math.Min(left, DataTools.GetHeresyExp(fed, piece));
        // The cast drops a fraction of gold: at 1.5 for each point, 101 useful points cost 151.
        player.Pay([new(ItemIds.Gold, (int)(Settings.GoldPerStoreyExp * useful))], buyShortfall: true);
        Storeys.Feed(piece, useful);
        Power.Update(player, piece);
        Gear.UseUp(player, fed);
    }

    public static void WidgetBreakThrough(Player player, RequestOperation request)
    {
        var piece = Growing(player, request.Str_1);
        // This is the counterpart of the test in WidgetModuleLevelUp: the storey must be full and
        // a further one must exist.
        var isFull = piece.HeresyBreakLevel < PieceGrowth.Storeys && piece.ModuleExp >= Storeys.Height(piece);
        Refusal.If(!isFull, ErrorCode.HeresyBreakLevelLimit);
        // The price belongs to the storey being entered, so it is looked up at the present level
        // plus one before Reach raises it.
        player.Pay(Goods.In(Storeys.End(piece, piece.HeresyBreakLevel + 1).BreakItem));
        Storeys.Reach(player, piece, piece.HeresyBreakLevel + 1);
        Power.Update(player, piece);
    }

    /// <summary>The material is used up.</summary>
    public static void WidgetInherit(Player player, RequestOperation request)
    {
        var piece = Growing(player, request.Str_1);
        var material = Gear.Spare(player, [request.Str_2 ?? ""], most: 1)[0];
        Refusal.If(piece == material, ErrorCode.TheSameWidgt);
        Refusal.If(piece.IsInherit, ErrorCode.HasInherited);
        Refusal.If(Gear.RowOf(piece).EquipType != Gear.RowOf(material).EquipType, ErrorCode.WidgtTypeNotSame);
        Refusal.If(!HandOver.IsSameQuality(piece, material), ErrorCode.QualityLimit);
        // A handover that would not raise the piece is refused before payment, so the material is
        // not spent for nothing.
        Refusal.If(!HandOver.Raises(piece, material, perfect: request.Bool_1), ErrorCode.HeresyBreakLevelLimit);
        if (request.Bool_1)
            player.Pay([Settings.PerfectInheritance]);

        Storeys.Reach(player, piece, HandOver.StoreysOf(material, perfect: request.Bool_1));
        // Reach has already run, so this reads the new storey. Progress inside a storey is carried
        // over if the piece is still below the top and the material had some.
        if (piece is { HeresyBreakLevel: < PieceGrowth.Storeys } && material.ModuleLevel > 0)
        {
            piece.ModuleExp = 0;
            // Levels count from 1 and the windows from 0, so level 2 reads entry 1. The experience
            // was set to 0 first, so that nothing left from the old storey is added to it.
            Storeys.Feed(piece, Storeys.Windows(piece)[material.ModuleLevel - 1].Exp);
        }

        // The mark bars this piece from receiving a second time, by the check above.
        piece.IsInherit = true;
        Power.Update(player, piece);
        Gear.UseUp(player, [material]);
    }

    /// <summary>A roll over candidates that were not settled replaces them.</summary>
    public static void WidgetRefine(Player player, RequestOperation request)
    {
        var piece = Refitted(player, request);
        var hasPosition = piece.RefineAttributes.ContainsKey(request.I32_1);
        // A position refitted before may be rolled again without regard to the limit. New ones
        // number OpenPositionNum + 1: with 0 bought, the first is allowed and a second is refused.
        Refusal.If(!hasPosition && piece.RefineAttributes.Count > piece.OpenPositionNum, ErrorCode.AttrPosLimit);
        player.Pay(Settings.Refit);
        // The roll is stored beside the attribute and does not replace it, so power stays the same
        // until the choice is made.
        piece.RefineAttributes[request.I32_1] = SecondaryAttributes.RollInstead(player.Dice, piece, request.I32_1);
        piece.RefineTimes++;
    }

    /// <summary>The attribute keeps its position once it has been refitted.</summary>
    public static void CompleteWidgetRefine(Player player, RequestOperation request)
    {
        const int Keep = -1;
        var piece = Refitted(player, request);
        var candidates = piece.RefineAttributes.GetValueOrDefault(request.I32_1) ?? [];
        // An index of -1 keeps the old attribute and is valid only while candidates are waiting.
        // With 3 candidates, -1 to 2 are accepted.
        Refusal.If(candidates.Count == 0 || request.I32_2 < Keep || request.I32_2 >= candidates.Count, ErrorCode.ParamError);
        if (request.I32_2 != Keep)
            piece.DeputyAttributes[request.I32_1] = candidates[request.I32_2];
        // The list is emptied but its key stays. The key marks the position as used in
        // WidgetRefine, and the empty list stops a second choice from the same roll.
        piece.RefineAttributes[request.I32_1] = [];
        Power.Update(player, piece);
    }

    public static void AddWidgetRefinePosition(Player player, RequestOperation request)
    {
        var piece = player.All<ProtoWidget>().Require(request.Str_1);
        var refinable = piece.DeputyAttributes.Count(attribute => SecondaryAttributes.IsRefinable(piece, attribute));
        // One position is open without being bought, hence the + 1. With 3 refinable attributes, 2
        // more can be bought and a third is refused.
        Refusal.If(piece.OpenPositionNum + 1 >= refinable, ErrorCode.AttrPosLimit);
        player.Pay(Settings.RefitPosition);
        piece.OpenPositionNum++;
    }

    /// <summary>Growth begins where strengthening ends, and is over once it has raised the quality.</summary>
    private static ProtoWidget Growing(Player player, string? id)
    {
        var piece = player.All<ProtoWidget>().Require(id);
        Refusal.If(player.Profile.Level < Settings.StoreysFromLevel, ErrorCode.PlayerLevelLimit);
        // Once its quality has been raised, the piece is closed to feeding, breaking through and
        // inheriting alike.
        Refusal.If(piece.QualityUpTimes > 0, ErrorCode.QualityUpTimesLimit);
        Refusal.If(piece.StrengthLevel < DataTools.GetWidgetMainProperty(piece)?.IntensifyMax, ErrorCode.WidgetStrengNotMax);
        return piece;
    }

    private static ProtoWidget Refitted(Player player, RequestOperation request)
    {
        var piece = player.All<ProtoWidget>().Require(request.Str_1);
        Refusal.If(player.Profile.Level < Settings.RefitsFromLevel, ErrorCode.PlayerLevelLimit);
        // A negative or too large index gives null here and is refused, so callers can use the
        // same index on DeputyAttributes afterwards.
        var attribute = piece.DeputyAttributes.ElementAtOrDefault(request.I32_1) ?? throw new Refusal(ErrorCode.ParamError);
        Refusal.If(!SecondaryAttributes.IsRefinable(piece, attribute), ErrorCode.PropertyTypeLimit);
        return piece;
    }
}
