namespace Tideward.Features.Equipment;

/// <summary>A pilot in her mecha, standing on a page.</summary>
public sealed class EquipPreviewUI : Component
{
    /// <summary>The seat stays empty, for a page on which she stands beside it.</summary>
    public bool unmanned;

    [Part] private Node figure = null!;

    private GirlSkinData? shown;

    public void Fill(ProtoGirl pilot) => Fill(DataTools.GetGirlSkinDataByGrilId(pilot.Id));

    public void Fill(StoryGirlData pilot) => Fill(DatasManager.Get<GirlSkinData>(pilot.GirlSkin));

    public void Fill(GirlSkinData? skin)
    {
        if (skin == shown)
            return;
        shown = skin;
        figure.DestroyChildren();
        var mecha = skin is null ? null : Game.Load<Template>($"mecha_{skin.GirlVoice}")?.Spawn(figure);
        if (unmanned)
            mecha?.FindDeep("Pilot")?.Active = false;
    }
}
