namespace Tideward.Features.Equipment;

/// <summary>A pilot in her mecha, standing on a page.</summary>
public sealed class EquipPreviewUI : Component
{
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
        if (skin is not null)
            Game.Load<Template>($"mecha_{skin.GirlVoice}")?.Spawn(figure);
    }
}
