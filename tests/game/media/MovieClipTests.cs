/*
 * Checks how animated figures play, follow, flash and move their mouths over simulated time. Most
 * tests spawn a figure from its template, attach a clip with Listen, call the clip, let time pass
 * with Seconds or Frames, and compare the outcome. Listen turns the clip's events into short
 * strings in a shared list, so an expected list fixes both which events are raised and their
 * order. The mouth tests send their input through the static LipSync instead.
 */
namespace Tideward.Tests.Media;

public class MovieClipTests : GameTest
{
    private readonly List<string> heard = [];

    [Fact]
    public void Tells_changes_shots_and_ends_in_order()
    {
        var clip = Listen(Spawn("monster_hermit").Find("Body")!);
        // Just the first of these three calls shows in the expected list: repeating the running
        // animation and asking for an unknown one raise no change.
        clip.PlayAnimation("attack", false);
        clip.PlayAnimation("attack", false);
        clip.PlayAnimation("missing", false);
        // Queued, so it starts when attack has run out within the 1.1 seconds; the end is told
        // before the change.
        clip.AddAnimation("move", true);
        Seconds(1.1f);
        // The first stop is told as a change to an empty name, "move>"; the second finds nothing
        // to stop and must stay silent.
        clip.StopAnimation(0);
        clip.StopAnimation(0);
        Assert.Equal(["idle>attack", "fire_1 at fire_1", "attack ended", "attack>move", "move>"], heard);
    }

    [Theory]
    [InlineData("fire")]
    [InlineData("fire_heavy")]
    [InlineData("fire_melee")]
    [InlineData("skill_1")]
    [InlineData("skill_2")]
    public void All_layers_of_a_mecha_keep_in_step_and_fire_one_shot(string motion)
    {
        // The layers all write into the same list, so the single line demanded below means that
        // one layer alone tells the shot.
        var clips = Spawn("mecha_tamsin").GetAllBelow<Skeleton>().Select(part => Listen(part.Node)).ToList();
        clips.ForEach(clip => clip.PlayAnimation(motion, false));
        Seconds(2);
        Assert.Single(clips.Select(clip => clip.GetAnimationLength(motion)).Distinct());
        Assert.Single(heard, line => line.StartsWith("fire_1"));
    }

    [Fact]
    public void Pieces_joined_by_their_rows_stand_where_the_ready_made_mecha_does()
    {
        TestContent.LoadTables();
        var owner = new Node("unit").Add<Owner>();
        foreach (var piece in (string[])["weapon_harpoon", "body_kittiwake", "legs_kittiwake", "bag_sail", "pilot_mio"])
            Game.Load<Template>(piece)!.Spawn(owner.Node);
        foreach (var part in owner.Node.GetAllBelow<Skeleton>())
        {
            var clip = part.Node.Add<SpineMovieClip>();
            // The node's name must equal the type of exactly one row, since Single throws on none
            // or several.
            clip.info = new ClipInfo(DatasManager.Gets<MovieClipData>().Single(row => row.type.ToString() == part.Node.Name));
            clip.type = clip.info.type;
            if (clip.info.parentType != ClipType.None)
                clip.CreateFollowComponent(part.Node);
        }

        var model = Spawn("mecha_mio");
        Frames(10);
        foreach (var clip in owner.Node.GetAllBelow<SpineMovieClip>())
        {
            var twin = model.FindDeep(clip.Node.Name)!;
            Assert.Equal((twin.Position, twin.Get<Drawer>()!.Order), (clip.Node.Position, clip.info.orderInLayer));
        }

        // The loop above would also pass with both models collapsed in the same way; this height
        // rules that out for the pilot.
        Assert.True(model.FindDeep("Pilot")!.Position.Y > 4);
    }

    [Fact]
    public void A_flash_reaches_the_picture_and_fades_away_while_the_clip_is_frozen()
    {
        var clip = Listen(Spawn("monster_jelly").Find("Body")!);
        var drawer = clip.Node.Get<SkeletonDrawer>()!;
        clip.FreezeFrame = true;
        clip.AddAdditiveColorAnimation(SpineMovieClip.ColorAnimationType.HalfFadeOut, Color.Red, 0.1f);
        List<Color> shown = [];
        // UpdateColor is called by hand after each frame and the colour is read from the drawer.
        // The first reading must be full red and the eighth clear, while the clip's own time stays
        // at zero.
        for (var frame = 0; frame < 8; frame++)
        {
            Frames();
            clip.UpdateColor();
            shown.Add(drawer.AddedColor);
        }

        Assert.Equal((Color.Red, Color.Clear), (shown[0], shown[^1]));
        Assert.Equal(0, clip.time, 0.0001f);
    }

    [Fact]
    public void An_effect_follows_a_bone_mirrored_and_forgets_it_when_pooled()
    {
        var skeleton = Spawn("monster_hermit").GetBelow<Skeleton>()!;
        var follower = new Node("effect").Add<SpineBoneFollower>();
        follower.Reset(skeleton, "head", new Vector3(1, 2, 0));
        // Facing -1 mirrors the X offset alone: (1, 2, 0) is added to the bone's place as (-1, 2,
        // 0).
        follower.getFaceDirecrtion = () => -1;
        Frames();
        Assert.Equal(skeleton.FindBone("head")!.WorldPosition + new Vector3(-1, 2, 0), follower.Node.Position);

        // Switching the node off and on, as a pool does, must drop the skeleton, or a reused
        // effect would cling to the earlier figure.
        follower.Node.Active = false;
        follower.Node.Active = true;
        Assert.Equal((false, null), (follower.Enabled, follower.skeletonRenderer));
    }

    [Fact]
    public void A_mouth_answers_only_its_pilot_and_closes_after_the_voice()
    {
        TestContent.LoadTables();
        var portrait = new Node("portrait").Add(new SpriteDrawer { Sprite = Game.Load<Sprite>("mio_bust") }).Node;
        portrait.Add<UIMouth>().CreateFrom(1201, 0);
        // The sheet of another pilot must not even create the Mouth node.
        LipSync.Frame("CV_Wren", 3, 0, -1);
        Frames();
        Assert.Null(portrait.Find("Mouth"));

        LipSync.Frame("CV_Mio", 9, 0, -1);
        // Closing is delayed: the picture is still there after 0.4 seconds and the node is
        // inactive after 0.6.
        LipSync.Show("CV_Mio", false);
        Seconds(0.4f);
        Assert.Equal("mouth_a0_3", portrait.GetAllBelow<SpriteDrawer>()[^1].Sprite!.Name);

        Seconds(0.2f);
        Assert.False(portrait.Find("Mouth")!.Active);
    }

    [Fact]
    public void Every_skin_with_a_portrait_has_its_mouth()
    {
        TestContent.LoadTables();
        var skins = DatasManager.Gets<GirlSkinData>().Where(skin => skin.HeadIcon != "").ToList();
        // The next check would pass on an empty list.
        Assert.NotEmpty(skins);
        Assert.DoesNotContain(skins, skin => !Game.HasResource($"Mouth_{skin.ID}"));
    }

    [Fact]
    public void A_figure_of_two_moves_the_mouth_of_the_one_who_speaks_and_keeps_her_face()
    {
        Assets.Add("test.rig", """
            duet
              bone root
              slot left root a0_0=mouth_a0_0 a0_2=mouth_a0_2
              slot right root b0_0=mouth_a0_0 b0_2=mouth_a0_2 b3_2=mouth_a0_3
              motion expression3 length=1
            """);
        Assets.Add("test.template", "Duet\n  +Skeleton rig=duet\n  +SlotMouth curName=Mio shotName=\"left,right\"");
        var figure = Spawn("Duet").Get<Skeleton>()!;

        // Actor 1 picks the second name of shotName, and face 3 with level 2 picks b3_2 there
        // rather than b0_2. The left slot keeps a0_0.
        LipSync.Frame("CV_Mio", level: 2, face: 3, actor: 1);
        Frames();
        Assert.Equal(("a0_0", "b3_2"), (figure.FindSlot("left")!.Attachment?.Name, figure.FindSlot("right")!.Attachment?.Name));
    }

    [Fact]
    public void A_clip_is_set_to_a_moment_and_stands_there_while_it_is_paused_or_stopped()
    {
        var clip = Listen(Spawn("monster_hermit").Find("Body")!);
        clip.PlayAnimation("move", true);
        clip.time = 0.25f;
        clip.Pause();
        Seconds(1);
        clip.Resume();
        clip.timeScale = 0;
        Seconds(1);
        Assert.Equal(0.25f, clip.skeletonAnimation!.Current()!.Time, precision: 3);

        // Unlike StopAnimation, this empties the channel without telling a change, so heard ends
        // with "idle>move".
        clip.ResetAnimation(0);
        Assert.Null(clip.GetCurrentAnimationNameOfChannel(0));
        Assert.Equal(["idle>move"], heard);
    }

    /// <summary>
    /// FadeOut at 0.25 is down to 0.75, HalfFadeOut at 0.75 is halfway through a fall that fills
    /// the second half, and Flash jumps from 0.156 back to full strength at 0.5.
    /// </summary>
    [Theory]
    [InlineData(SpineMovieClip.ColorAnimationType.FadeOut, 0.25f, 0.75f)]
    [InlineData(SpineMovieClip.ColorAnimationType.HalfFadeOut, 0.75f, 0.5f)]
    [InlineData(SpineMovieClip.ColorAnimationType.LongTailFadeOut, 0.4f, 1)]
    [InlineData(SpineMovieClip.ColorAnimationType.Flash, 0.4999f, 0.156f)]
    [InlineData(SpineMovieClip.ColorAnimationType.Flash, 0.5f, 1)]
    public void Each_kind_of_flash_has_its_course(SpineMovieClip.ColorAnimationType kind, float time, float strength) =>
        Assert.Equal(
            strength, new SpineMovieClip.ColorAnimationStruct(kind, Color.Red, time, 1, -1, 0).GetCurrentColor().R, 0.001f);

    private static Node Spawn(string figure) => Game.Load<Template>(figure)!.Spawn();

    private SpineMovieClip Listen(Node node)
    {
        var clip = node.Add<SpineMovieClip>();
        void Note(EventName<UnitEquipEvent> type, Func<UnitEquipEvent, string> describe) =>
            clip.eventDispatcher.AddListener(type, raised => heard.Add(describe(raised)));
        Note(UnitEquipEvent.ANIMATION_CHANGE, raised => $"{raised.lastAnimationName}>{raised.animationName}");
        Note(UnitEquipEvent.MOVIE_EVENT, raised => $"{raised.eventName} at {raised.String}");
        Note(UnitEquipEvent.PLAY_END, raised => $"{raised.animationName} ended");
        return clip;
    }

    private sealed class Owner : Component, IClipOwner;
}
