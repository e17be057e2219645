namespace Tideward.Features.Garage;

/// <summary>How far a piece has been built on to.</summary>
internal static class PieceStoreys
{
    extension(ProtoWidget piece)
    {
        /// <summary>There is nothing left to build.</summary>
        public bool IsBuilt() => piece.QualityUpTimes > 0 || piece.HeresyBreakLevel >= PieceGrowth.Storeys;

        /// <summary>All windows of its storey are lit, and only the roof is missing.</summary>
        public bool IsFull() => !piece.IsBuilt() && piece.ModuleLevel >= PieceGrowth.Storeys;

        /// <summary>The storey that is being built, from 0; the top one stays.</summary>
        public int StoreyIndex() => Math.Min(PieceGrowth.Storeys - 1, piece.HeresyBreakLevel);

        public List<HeresyPropertyData> Windows() =>
            DataTools.GetHeresyAllPropertyDataByModeType(piece, piece.StoreyIndex() + 1);

        /// <summary>What the end of its storey brings and takes.</summary>
        public HeresyBreakData? End() => DataTools.GetHeresyBreakData(piece, piece.StoreyIndex() + 1);

        /// <summary>Neither the plainest pieces nor the rarest ones that can be found can be built on to.</summary>
        public bool CanBeBuiltOn() =>
            DataTools.GetOriginalWidgetQuality(piece) is not (WidgetQualityType.N or WidgetQualityType.SSR);

        /// <summary>How much of the house stands, in percent.</summary>
        public int Progress() =>
            piece.QualityUpTimes > 0
                ? 100
                : (int)(100 * Math.Min(1, piece.HeresyBreakLevel * 0.19f + piece.ModuleLevel * 0.033f));

        /// <summary>How many attributes the coming storeys add.</summary>
        public int AttributesToCome() => piece.IsBuilt() ? 0 : Enumerable
            .Range(piece.HeresyBreakLevel + 1, PieceGrowth.Storeys - piece.HeresyBreakLevel)
            .Count(storey => DataTools.GetHeresyBreakData(piece, storey)?.BreakProperty == HeresyType.UnlockSecondary);

        public bool HasGrown() => piece.HeresyBreakLevel > 0 || piece.ModuleLevel > 0 || piece.ModuleExp > 0;
    }

    extension(HeresyBreakData end)
    {
        public string Reward() => end.BreakProperty == HeresyType.AddProperty
            ? Bonus(end.BreakPropertyValue)
            : LanguageTools.GetTextByID(end.BreakDesc);
    }

    /// <param name="added">A property's id and its value.</param>
    public static string Bonus(float[] added) => $"{DataTools.GetAttributeAbbrCH((int)added[0])} +{(int)added[1]}";
}
