/*
 * Fills the closed cover of one album with its count, its progress and a few samples. Which
 * samples appear depends on the parts that the cover has: pilots, pieces and the machine are
 * optional, and a missing one is passed over.
 */
namespace Tideward.Features.Collection;

/// <summary>An album that lies closed. Its best stamps are stuck on the cover.</summary>
public sealed class AlbumCover : Component
{
    private const int CompleteText = 10070301, OpenText = 10070302;

    [Part(".")] public Button button = null!;

    [Part] private Label lbl_SuitValue = null!, total = null!, word = null!;
    [Part] private Meter progress = null!;
    [Part("pilots", Optional = true)] private CollectCharacterItem[]? pilots = null;
    [Part("pieces", Optional = true)] private PieceStamp[]? pieces = null;
    [Part("machine", Optional = true)] private EquipPreviewUI? machine = null;

    public void Show(int kind)
    {
        var (got, all) = CollectPageUI.ProgressOf(kind);
        lbl_SuitValue.SetNumber(got);
        total.Text = $"/ {all}";
        word.TextId = got >= all ? CompleteText : OpenText;
        // An album with nothing to collect would divide by zero, so its bar stays empty.
        progress.Value = all > 0 ? (float)got / all : 0;
        if (pilots is not null)
            ShowPilots(pilots);
        if (pieces is not null)
            ShowPieces(pieces);
        // The cover shows the suit of which the player has the most pieces.
        machine?.Fill(model: 0, DatasManager.Gets<SuitData>().MaxBy(suit => DataTools.GetSuitWidgetGetedCountByList([suit]))!);
    }

    private static void ShowPilots(CollectCharacterItem[] stamps)
    {
        // Only pilots who have been collected come into question, the highest quality first.
        var best = GirlTools.Crew.Where(pilot => DataTools.JudgeGirlCollect(pilot.ID))
            .OrderByDescending(pilot => pilot.GirlQualityType).Take(stamps.Length).ToList();
        foreach (var (index, stamp) in stamps.Index())
        {
            // Stamps beyond the number of pilots are hidden: with 2 pilots, the third stamp goes.
            stamp.Node.Active = index < best.Count;
            if (stamp.Node.Active)
                stamp.RefreshGirlInfo(best[index].ID);
        }
    }

    private static void ShowPieces(PieceStamp[] stamps)
    {
        // Unlike the pilots, pieces are only sorted and not filtered, so those that rank low can
        // fill the stamps left over. Equal ones keep the order of the table.
        var known = DatasManager.Gets<WidgetIntroData>().SelectMany(line => new MachineSheet(line).Pieces)
            .OrderByDescending(piece => DataTools.JudgeCollect(piece)).Take(stamps.Length).ToList();
        foreach (var (index, stamp) in stamps.Index())
        {
            stamp.Node.Active = index < known.Count;
            if (stamp.Node.Active)
                stamp.Show(known[index]);
        }
    }
}
