namespace Tideward.Map;

/// <summary>A squad in the row below the map. A tap moves the view to it; another tap stops it once it is under way.</summary>
public sealed class NavTeamButton : Component
{
    private NavPlayer? navPlayer;

    [Part(".")] private Button teamButton = null!;
    [Part] private Image face = null!;
    [Part] private Label teamIndex = null!;
    [Part] private Node vacant = null!;

    public void Show(NavPlayer? squad, NavController map)
    {
        navPlayer = squad;
        Node.Active = squad is not null && map.navCameraController.Area.InVisual(squad.Node.Position);
        if (squad is null)
            return;
        var skin = squad.LeaderSkin();
        face.Node.Active = skin is not null;
        Portray(face, skin);
        vacant.Active = skin is null;
        teamIndex.Text = skin is null ? DataTools.GetLanguageString(10011025) : squad.Team > 0 ? $"TEAM{squad.Team}" : "CREW";
        teamButton.Selected = MapInfoPage.isBattle && map.SelectedNavPlayer == squad;
        teamButton.OnSwitch = _ => Press(map);
    }

    /// <summary>Shows a pilot as she is on maps. Her mouth moves while her voice is heard.</summary>
    internal static void Portray(Image face, GirlSkinData? skin)
    {
        var picture = skin is null ? null : Game.Load<Sprite>($"pin_{skin.GirlVoice}");
        if (face.Sprite == picture)
            return;
        face.Sprite = picture;
        if (skin is not null)
            face.Node.GetOrAdd<UIMouth>().CreateFrom(skin.ID, MapPin.Mouth);
    }

    private void Press(NavController map)
    {
        if (map.workingPeriod == MapPeriod.Deployment && !map.specialMode)
            map.Touch(navPlayer);
        else if (map.SelectedNavPlayer != navPlayer)
            map.SelectedNavPlayer = navPlayer;
        else if (map.workingPeriod == MapPeriod.Running)
            navPlayer!.Stop();
        map.navCameraController.GlideTo(navPlayer!.Node.Position);
    }
}

/// <summary>The pilots of the squad that the player leads, each with what is left of her.</summary>
public sealed class PilotStrip : Component
{
    private static readonly Color Down = Palette.TextSoft;

    [Part("heads")] private Node heads = null!;

    public void Show(NavPlayer? squad)
    {
        Node.Active = squad is not null;
        if (squad is null)
            return;
        foreach (var (place, head) in heads.Children.Index())
        {
            head.Active = place < squad.Pilots.Count;
            if (!head.Active)
                continue;
            var pilot = squad.Pilots[place];
            var skin = squad.Dummy
                ? DatasManager.TryGet1<GirlSkinData>(DatasManager.TryGet1<StoryGirlData>(pilot)?.GirlSkin ?? 0)
                : DataTools.GetGirlSkinDataByGrilId(pilot);
            var percent = squad.PercentOf(pilot);
            var face = head.Require<Image>("Head/face");
            NavTeamButton.Portray(face, skin);
            face.Color = percent == 0 ? Down : Color.White;
            head.Require<Meter>("hpSlider").Value = percent / 100f;
        }
    }
}
