/*
 * Checks how a battle's scene colours and covers the figures in it: lamps, the sky, placed light
 * maps, rain, lightning, outlines, step effects and the foreground. StartAt opens an endless
 * battle in a named field, and the tests then move units or change settings and look again after
 * some frames or seconds. SceneLight and LocalStorage are shared by the whole game, so a change
 * made to them takes effect without being handed to the battle.
 */
namespace Tideward.Tests.Battles;

/// <summary>What the place of a battle does to the look of those who fight in it.</summary>
public sealed class SceneLookTests : BattleTest
{
    [Fact]
    public void Lamps_give_the_figures_below_them_their_colours_back_unless_the_player_spares_it()
    {
        StartAt("FieldNeonstreet");
        var lamps = SceneLight.Lamps.Single();
        // Tries 100 points to the right of the pilot and keeps the one the lamps light most. The
        // dark point lies two reaches further on, outside the light of that spot.
        var lit = Enumerable.Range(0, 100).Select(x => new Vector3(Pilot.Position.X + x, 0, 20)).MaxBy(lamps.ShareAt);
        var dark = lit + Vector3.UnitX * 2 * lamps.reach;

        Assert.True(SceneLight.On(lit).Multiplied.R > SceneLight.On(dark).Multiplied.R + 0.2f);
        LocalStorage.light = 2;
        Assert.Equal((Color.White, Color.Clear), SceneLight.On(lit));

        // With the setting back at 1, only the missing battle can be the reason for the plain
        // colours.
        Leave();
        LocalStorage.light = 1;
        Assert.Equal((Color.White, Color.Clear), SceneLight.On(lit));
    }

    /// <summary>There it would shine on enemies who suffer no more for it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void In_an_automatic_fight_nobody_carries_the_lamp(bool isAutomatic)
    {
        StartAt("FieldNeonstreetDark");
        Battle.IsAutoFight = isAutomatic;
        Frames(2);
        Assert.Equal(!isAutomatic, World.Find("lamp/light")!.Active);
    }

    [Fact]
    public void When_one_of_two_hours_ends_the_other_shines_on_and_goes_on_changing()
    {
        var (dusk, night) = (Hour(Color.Red), Hour(Color.Blue));
        Assert.Equal(Color.Blue, SceneLight.Sky);
        // The hour added last rules the sky. When it ends, the one before it takes over, and after
        // the last one the sky is white.
        night.Enabled = false;
        Assert.Equal(Color.Red, SceneLight.Sky);
        // The new colour is picked up in the next frame, not at the moment it is set.
        dusk.ambientColor = Color.Green;
        Frames();
        Assert.Equal(Color.Green, SceneLight.Sky);
        dusk.Enabled = false;
        Assert.Equal(Color.White, SceneLight.Sky);

        static SceneData Hour(Color colour) => new Node("hour").Add(new SceneData { ambientColor = colour });
    }

    [Fact]
    public void A_placed_piece_brings_its_light_and_puts_back_what_it_found()
    {
        SceneLight.Sky = Color.FromHex(0xCDD3F6);
        // Inactive from the start, so adding the light map data changes nothing until the loop
        // switches the piece on.
        var piece = new Node("piece") { Active = false };
        var wall = new Node("wall", piece).Add(new SpriteDrawer { Sprite = Game.Load<Sprite>("ui_white") });
        var (found, plain) = (SceneLight.Sky, wall.Material);
        // The first entry names a renderer that the piece does not have. It must be passed over
        // without keeping the wall from its light map.
        piece.Add(new PrefabLightmapData
        {
            renderSetting = true,
            lightMapData = true,
            m_RenderSetting = new() { ambientLight = Color.FromHex(0xFFC145) },
            m_Lightmaps = [Game.Load<Sprite>("fx_glow")!],
            m_RendererInfo = [new() { renderer = "gone" }, new() { renderer = "wall" }],
        });
        // The second round shows that putting things back leaves the piece able to apply its light
        // again.
        for (var time = 0; time < 2; time++)
        {
            piece.Active = true;
            Assert.Equal((Color.FromHex(0xFFC145), "Lightmapped"), (SceneLight.Sky, wall.Material.Name));
            piece.Active = false;
            Assert.Equal((found, plain), (SceneLight.Sky, wall.Material));
        }
    }

    [Fact]
    public void Rain_stays_with_the_camera_and_can_be_switched_off()
    {
        StartAt("FieldRibroadRain");
        var rain = Everywhere<Rain>().Single();
        var drops = rain.Node.Require<Particles>("drops");
        Seconds(1);
        Assert.Equal(Battle.SceneCamera.Node.Position.X, rain.Node.Position.X, 0.5f);
        Assert.True(drops.Count > 100);
        LocalStorage.weather = false;
        Frames(2);
        Assert.False(drops.IsRunning);
    }

    [Fact]
    public void Lightning_never_flashes_more_often_than_is_safe_for_everybody()
    {
        StartAt("FieldRibroadRain");
        var rain = Everywhere<Rain>().Single();
        (rain.lightningLoopTime, rain.lightningHighFrequencyRatio) = (2, 1);
        // A flash is noted in the frame where the weight rises from 0, so a flash that lasts
        // several frames counts once.
        var (sky, flashes) = (rain.Node.Require<ScreenVolume>("lightning"), new List<int>());
        for (var (frame, was) = (0, 0f); frame < 1200; frame++, Frames())
        {
            if (was == 0 && sky.Weight > 0)
                flashes.Add(frame);
            was = sky.Weight;
        }

        // Counts the flashes in the 60 frames from each flash onwards. The highest count must be
        // exactly 2, so a storm without any flash fails as well.
        Assert.Equal(2, flashes.Max(first => flashes.Count(flash => flash >= first && flash < first + 60)));
    }

    [Fact]
    public void Whoever_is_aimed_at_is_outlined_for_that_long()
    {
        StartEmpty();
        var crab = Spawn(Hermit, 30);
        bool IsOutlined() => crab.Node.GetAllBelow<OutLineTargetComponent>().Any(line => line.IsRunning);
        Units.playerManager.ChangeGroupTarget(crab);
        Frames(2);
        Assert.True(IsOutlined());
        Units.playerManager.ChangeGroupTarget(null);
        Frames(2);
        Assert.False(IsOutlined());
    }

    [Theory]
    [InlineData("FieldMirrorflats", "fx_splash_0")]
    [InlineData("FieldStreet", "fx_dust_0")]
    public void A_step_splashes_where_the_ground_is_wet(string field, string picture)
    {
        StartAt(field);
        var step = Game.CreateDisplayEffect(new() { path = PrefabData.Create("Dust") })!;
        Frames(1);
        Assert.Equal(Game.Load<Sprite>(picture), step.Node.Get<Flipbook>()!.Sprite);
    }

    [Fact]
    public void The_foreground_clears_while_somebody_stands_behind_it()
    {
        StartAt("FieldStreet");
        var front = Everywhere<SheerFront>().Single().Node.Get<Parallax>()!;
        Seconds(1);
        Assert.Equal(1, front.Color.A);

        // Depth -18 puts the crab behind the foreground. That must turn sheer but not vanish, and
        // become solid again once the crab has died.
        var crab = Spawn(Hermit, Pilot.Position.X + 5, z: -18);
        Seconds(0.5f);
        Assert.InRange(front.Color.A, 0.1f, 0.4f);
        crab.DieCompel(null, false, true);
        Seconds(0.5f);
        Assert.Equal(1, front.Color.A);
    }

    [Fact]
    public void The_foreground_is_gone_before_the_slow_motion_of_a_last_blow_is_over()
    {
        StartAt("FieldStreet");
        var front = Everywhere<SheerFront>().Single().Node.Get<Parallax>()!;
        // Nobody stands behind the foreground here, so the blow itself has to clear it, fully and
        // within 0.3 seconds.
        Level.ShowBossHpDown();
        Seconds(0.3f);
        Assert.Equal(0, front.Color.A);
    }

    /// <summary>
    /// Endless names a scene of its own, so the field has to be put over it before the battle
    /// starts.
    /// </summary>
    private void StartAt(string field)
    {
        var sortie = Trial(FirstStage, Mio);
        sortie.Script = Endless();
        sortie.Script.scene = field;
        Start(sortie);
    }
}
