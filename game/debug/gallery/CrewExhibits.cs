using Tideward.Features.Equipment;

namespace Tideward.Debugging;

/// <summary>What the pages of pilots and their equipment share.</summary>
internal static class CrewExhibits
{
    private const int Mio = 12;

    public static Exhibit[] All =>
    [
        Exhibit.Of<EquipPreviewUI>("A mecha drawn from the pieces that its pilot wears.", (preview, show) =>
        {
            var suits = new Cycle<SuitData>(DatasManager.Gets<SuitData>());
            var model = DataTools.GetGirlSkinDataByGrilId(Mio)!.ModelID;
            preview.Fill(model, suits.Next);
            show.Offer("Suit", () => preview.Fill(model, suits.Next));
            show.Offer("Weapon", () => preview.Mecha.changer.SetEquipID(DatasManager.Get<WidgetData>(30091)!.Model));
            show.Offer("Choose", () => preview.Mecha.changer.SetSelectEquip(WidgetType.Lorica));
            show.Watch(() => preview.Mecha.weapon?.equipInfo.prefab ?? "");
        }),
    ];

    /// <summary>Hands out the entries of a list one after another, and begins again.</summary>
    private sealed class Cycle<T>(IReadOnlyList<T> entries)
    {
        private int next;

        public T Next => entries[next++ % entries.Count];
    }
}
