namespace Tideward.Battles.Weapons;

public static class WidgetSkills
{
    extension(WidgetTools)
    {
        /// <summary>What the model of a piece can do by itself, such as aiming a throw.</summary>
        public static IReadOnlyList<int> GetSkills(ProtoWidget piece) =>
            DatasManager.TryGet1<EquipData>(DatasManager.Get<WidgetData>(piece.WidgetConfigId)?.Model ?? 0)?.skills ?? [];
    }
}
