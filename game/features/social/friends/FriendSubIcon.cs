/*
 * Draws one pilot as a small icon with frame, level and stars. The pilot comes either from the
 * player's own girls by index or from another player's card, and both ways end in Show. Without a
 * pilot only the filled part is hidden, so the icon itself stays as a free place.
 */
namespace Tideward.Features.Social;

/// <summary>One pilot of a team as a small icon, or a free place.</summary>
public sealed class FriendSubIcon : Component
{
    [Part] private Node filled = null!;
    [Part] private Image icon = null!, backGroundImage = null!;
    [Part] private Label levelText = null!;
    /// <summary>
    /// Some prefabs may lack this and the stars, so Show passes over whichever is missing.
    /// </summary>
    [Part(Optional = true)] private IconSwitcher? professor = null;
    [Part(Optional = true)] private Node? stars = null;

    /// <summary>One of the player's own pilots; 0 for none.</summary>
    public void Refresh(int girlIndex)
    {
        if (DataCenter.Data.Girls.GetValueOrDefault(girlIndex) is { } pilot)
            Show(pilot.Id, DataTools.GetGirlSkinDataByGrilId(pilot.Id), pilot.Level, pilot.StarLevel);
        else
            filled.Active = false;
    }

    public void Refresh(ProtoFriendGirlInfo? pilot)
    {
        if (pilot is not null)
            Show(pilot.GirlId, DatasManager.Get<GirlSkinData>(pilot.GirlSkinId), pilot.Level, pilot.StarLevel);
        else
            filled.Active = false;
    }

    private void Show(int id, GirlSkinData? skin, int level, int starLevel)
    {
        var row = DatasManager.Get<GirlData>(id);
        filled.Active = true;
        icon.Sprite = Game.Load<Sprite>(skin?.StageHeadIcon ?? "");
        backGroundImage.Sprite = Game.Load<Sprite>($"ui_frame_{row?.GirlQualityType}");
        levelText.Text = $"{level}";
        professor?.SelectIndex = (int)(row?.ProfessionType ?? default);
        // A star level of 3 lights the stars 0 to 2 and puts out the rest, which a reused icon may
        // still show.
        foreach (var (index, star) in (stars?.Children ?? []).Index())
            star.Active = index < starLevel;
    }
}
