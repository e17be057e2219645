/*
 * Checks the playing of sounds, music and voices through the game's sound manager. Play returns a
 * handle to a pooled player; the tests let simulated time pass and read the handle's state or the
 * source behind it, where volume and pitch arrive after the channel settings. Where the audible
 * result matters, Record writes the output to a file and PlaceOf finds a stretch of it in another
 * recording. Sound rows are looked up by number, so the constructor loads the tables before each
 * test.
 */
using System.Runtime.InteropServices;
using Tideward.Features.Building;

namespace Tideward.Tests.Media;

public sealed class SoundTests : GameTest
{
    private const int Click = 100000000;
    private const int BattleMusic = 200000001;
    private const int Engine = 309003300;

    public SoundTests() => TestContent.LoadTables();

    private static CriManager Sounds => Game.instance.criManager;

    [Fact]
    public void A_sound_lasts_its_delays_and_length_in_real_time_without_a_sound_card()
    {
        // Game time stands still, so what follows proves that sounds run on real time.
        Clock.Scale = 0;
        var sound = Sounds.Play("UI", "UI_Award", startDelay: 0.5f, stopDelay: 1);
        var removed = 0;
        sound.Removed += _ => removed++;
        Assert.InRange(sound.GetLength(), 1500, 2500);

        Seconds(0.45f);
        Assert.Equal(BaseAtom.State.StartDelay, sound.state);
        // This reaches 0.45 seconds plus the length: the sound began at 0.5 and has 0.05 to go.
        // The next step lands 0.1 before the end of the stop delay, the last one 0.1 past it.
        Seconds(sound.GetLength() / 1000f);
        Assert.Equal(BaseAtom.State.Playing, sound.state);
        Seconds(0.95f);
        Assert.Equal(BaseAtom.State.StopDelay, sound.state);
        Seconds(0.2f);
        Assert.Equal((BaseAtom.State.InPool, 1), (sound.state, removed));
    }

    [Fact]
    public void A_node_sounds_while_it_is_active_and_its_pause_is_only_noted()
    {
        Assets.Add("test.template", $"Radio\n  +SoundObject SoundEffectId={BattleMusic}");
        var radio = Assets.Load<Template>("Radio")!.Spawn<SoundControl>();
        radio.Pause();
        Frames(2);
        // Pause sets the flag but the sound plays on; deactivating the node ends the sound and
        // clears the flag.
        Assert.Equal((true, BaseAtom.State.Playing), (radio.isPaused, radio.baseAtom?.state));
        radio.Resume();
        radio.Node.Active = false;
        Until(() => radio.baseAtom?.state == BaseAtom.State.InPool, seconds: 3);
        Assert.False(radio.isPaused);
    }

    [Fact]
    public void A_kept_handle_does_not_steer_the_next_sound_of_its_player()
    {
        var click = Sounds.Play(Click)!.Value;
        var player = click.Player;
        Seconds(1);
        var music = Sounds.Play("BGM_Boss", "");
        click.Stop();
        click.Volume = 0;
        Frames(2);

        // Shows that the player was really reused; otherwise the old handle would prove nothing.
        // Its Stop and Volume must not touch the music.
        Assert.Same(player, music.Player);
        Assert.Equal((BaseAtom.State.Playing, 1f), (music.state, music.Volume));
    }

    [Fact]
    public void A_category_lowers_a_sound_but_not_the_next_one_of_its_player()
    {
        var sound = Sounds.Play("UI", "UI_Award");
        var source = sound.Player!.Source;
        var full = source.Loudness;
        sound.Category("Background");
        Assert.Equal(full / 2, source.Loudness);

        sound.Stop();
        Frames(2);
        // The same source comes back from the pool and must have lost the category's halving.
        Assert.Same(source, Sounds.Play("UI", "UI_Award").Player!.Source);
        Assert.Equal(full, source.Loudness);
    }

    [Fact]
    public void The_shots_of_a_volley_are_quieter_than_the_first_and_a_sound_alone_is_not()
    {
        var volley = Enumerable.Range(0, 4).Select(_ => LoudnessOfShot()).ToList();
        // Equal only if each shot is quieter than the one before, since Distinct would drop equal
        // ones.
        Assert.Equal(volley.OrderDescending().Distinct(), volley);

        Seconds(3);
        Assert.Equal(volley[0], LoudnessOfShot());
    }

    [Fact]
    public void A_recording_holds_what_is_heard_and_names_it()
    {
        var path = Path.Combine(TestFolder.Create(), "sound");
        AudioDevice.Record(path);
        Sounds.Play("UI", "UI_Award");
        Seconds(1);
        AudioDevice.Close();

        // Skips the 44 bytes of the WAV header. Two samples for each moment at 44100 a second make
        // 88200 in one second.
        var samples = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(path + ".wav").AsSpan(44));
        Assert.InRange(samples.Length, 88000, 95000);
        Assert.InRange(samples.ToArray().Max(), 1000, short.MaxValue);
        Assert.Contains("UI_Award.ogg", File.ReadAllText(path + ".txt"));
    }

    [Theory]
    [InlineData("BGM_UI_Login", null)]
    [InlineData("CV_Mio", "Mio_touch1")]
    public void A_device_that_comes_late_goes_on_where_a_sound_has_got_to(string sheet, string? cue)
    {
        // The reference starts with the sound itself. The second time the sound runs 0.6 seconds
        // before recording begins, so that recording must match the reference from 0.6 on.
        var whole = Record(seconds: 1.2f, () => Sounds.Play(sheet, cue));
        Sounds.StopAll();
        Seconds(1);
        Sounds.Play(sheet, cue);
        Seconds(0.6f);
        Assert.Equal(0.6f, PlaceOf(Record(seconds: 0.4f), whole), tolerance: 0.05f);
    }

    /// <summary>What is short leaves memory after two minutes, even while it goes on.</summary>
    [Theory]
    [InlineData("BGM_UI_Login", null)]
    [InlineData("CV_Mio", "Mio_touch1")]
    public void What_plays_on_after_its_sheet_was_closed_is_heard_on_other_headphones_too(string sheet, string? cue)
    {
        Sounds.CustomPlay(new CriTableData { CueSheet = sheet, CueName = cue ?? sheet, Volume = 1 }, static sound => sound.Loop = true);
        Assert.NotEqual(0, Record(seconds: 1).Max());
        Seconds(130);
        // Recording anew opens the device again; the looping sound must be heard there although
        // its sheet is removed.
        var click = Record(seconds: 1, () =>
        {
            Sounds.Play(Click);
            CueSheets.Remove(sheet);
        });
        // Only the later half counts, because the click is audible at the start.
        Assert.NotEqual(0, click[^(click.Length / 2)..].Max());
    }

    [Fact]
    public void Music_that_goes_on_where_it_stopped_is_heard_from_there()
    {
        var page = new RecruitWidgetPage();
        var whole = Record(seconds: 3, () => Sounds.Play(page));
        Sounds.StopAll();
        // Forgets where the page's music stopped. Otherwise it would go on from 3 seconds and the
        // place found below would not be 2.
        Sounds.Init();
        Sounds.Play(page);
        Seconds(2);
        Sounds.Stop(SoundSetting.Music);
        Seconds(1);
        Assert.Equal(2, PlaceOf(Record(seconds: 0.5f, () => Sounds.Play(page)), whole), tolerance: 0.05f);
    }

    [Fact]
    public void A_staged_scene_waits_at_its_pause_however_long_the_frame_and_sounds_after_it()
    {
        Assets.Add("test.template", """
            Scene
              +Director tracks=[
                  PlayCriTrack{clips=[PlayCriClip{start=0.6 length=0.4 template={playDataSource=ID criTableIndex=100350000}}]}
                  PauseTimeLineTrack{binding=@. clips=[PauseTimeLineClip{start=0.5}]}]
            """);
        var scene = Assets.Load<Template>("Scene")!.Spawn<Director>();
        List<string> heard = [];
        scene.Paused += () => heard.Add("paused");
        scene.Stopped += () => heard.Add("stopped");

        // One long frame that leaps over both the pause at 0.5 and the sound at 0.6; the scene
        // must still stop at exactly 0.5 and stay silent.
        World.Step(2);
        Seconds(2);
        Assert.Equal((0.5f, false), (scene.Time, IsPlaying("UI_Award")));
        scene.Resume();
        Seconds(0.6f);
        Assert.Equal(["paused", "stopped"], heard);
        Assert.True(IsPlaying("UI_Award"));
    }

    [Fact]
    public void A_sound_is_adjusted_before_it_starts_and_a_delay_can_be_cut_short()
    {
        // The callback runs before the sound starts; with Loop set, the click still plays after
        // two seconds.
        var looping = Sounds.CustomPlay(Click, sound => sound.Loop = true)!.Value;
        var late = Sounds.Play("CV_Mio", "Mio_touch1", startDelay: 60);
        Seconds(2);
        late.PlayImmediately();
        Assert.Equal((BaseAtom.State.Playing, SoundStatus.Playing), (looping.state, late.status));

        Sounds.StopAll();
        Frames();
        Assert.Equal((BaseAtom.State.InPool, BaseAtom.State.InPool), (looping.state, late.state));
    }

    [Fact]
    public void An_alert_opens_and_closes_with_a_sound()
    {
        UGUITools.ShowGeneralAlterImmediately("…");
        Frames(2);
        Assert.True(IsPlaying("UI_PageIn"));
        Seconds(1);
        OLUIPage.ClosePage<GeneralAlertPage>();
        Frames(2);
        Assert.Equal((false, true), (IsPlaying("UI_PageIn"), IsPlaying("UI_PageOut")));
    }

    [Fact]
    public void Channel_values_are_folded_into_each_sound()
    {
        var music = Sounds.Play("BGM_Boss", "", volume: 0.8f);
        var shot = Sounds.Play("SE_Weapon", "Light_Loop");
        music.Pitch = 1000;
        Sounds.SetPitch(SoundSetting.Music, 500);
        const float lowered = 0.5f, hidden = 0.4f;
        Sounds.SetBGMLowVolume(true);
        Sounds.SetBGMHide(true, BGMHideMode.PauseEffectChannel);
        Seconds(1);

        // Own volume, the player's setting and both lowering factors multiply. Pitches add, but
        // 1000 + 500 is held at 1200. The effect never leaves time 0, since its channel was paused
        // in the frame it started.
        Assert.Equal(0.8f * LocalStorage.musicVolume * lowered * hidden, music.Player!.Source.Volume, 4);
        Assert.Equal(1200, music.Player.Source.Pitch);
        Assert.Equal(0, shot.time);
    }

    [Fact]
    public void Music_that_plays_is_left_alone_and_music_that_was_just_stopped_starts_anew()
    {
        var music = Sounds.TryPlay(BattleMusic)!.Value;
        Seconds(100);
        // Asking for music that is already playing returns the running handle and sets the label
        // on it.
        Assert.Equal(music, Sounds.TryPlayAndSetSelector(BattleMusic, "BGM_Battle", "Outgame"));
        Assert.Equal("Outgame", music.Player!.Source.Label);

        // A stopped piece must not count as playing, so the same number now yields a new handle,
        // which becomes the current music.
        Sounds.Stop(SoundSetting.Music);
        var again = Sounds.TryPlay(BattleMusic);
        Frames(2);
        Assert.NotEqual(music, again);
        Assert.Equal(again, Sounds.CurrentMusic);

        Sounds.Init();
        Frames(2);
        Assert.Equal(BaseAtom.State.InPool, again?.state);
    }

    [Fact]
    public void New_music_takes_the_place_of_the_old()
    {
        var story = Sounds.Play("BGM_Story_Calm", "");
        var battle = Sounds.TryPlay(BattleMusic)!.Value;
        Frames(2);
        Assert.Equal((BaseAtom.State.InPool, BaseAtom.State.Playing), (story.state, battle.state));
    }

    [Fact]
    public void The_music_of_a_page_goes_on_where_it_stopped()
    {
        var page = new RecruitWidgetPage();
        Sounds.Play(page);
        Seconds(2);
        Sounds.Stop(SoundSetting.Music);
        Seconds(1);
        // The handle's time is in milliseconds: stopped at 2 seconds, it resumes there despite the
        // second of silence between.
        Assert.InRange(Sounds.Play(page)!.Value.time, 1900, 2100);
    }

    [Fact]
    public void One_pilot_speaks_at_a_time_and_all_but_her_own_skill_gives_way_to_her()
    {
        var mio = new GirlSkinData { GirlVoice = "Mio" };
        var music = Sounds.TryPlay(BattleMusic)!.Value.Player!.Source;
        var full = music.Volume;
        var call = Sounds.Play("UI", "UI_Recruit_Call").Player!.Source;
        var cast = Sounds.Play("UI", "Skill_Cast");
        // Exempts this sound from being lowered: below, call is down to 0.25 while cast stays at
        // 1.
        cast.StandFirm();
        var first = Sounds.PlayVoice(mio, (int)VoiceInner._start, null)!.Value;
        // Refused while the start line is being spoken. After HushVoice the same line is accepted,
        // and _Success below takes over without any hush.
        Assert.Null(Sounds.PlayVoice(mio, (int)VoiceInner._item, null));
        Sounds.HushVoice();
        Assert.NotNull(Sounds.PlayVoice(mio, (int)VoiceInner._item, null));
        var second = Sounds.PlayVoice(mio, (int)VoiceInner._Success, null)!.Value;
        Seconds(0.5f);
        Assert.Equal((BaseAtom.State.InPool, BaseAtom.State.Playing, full * 0.4f), (first.state, second.state, music.Volume));
        Assert.Equal((0.25f, 1), (call.Volume, cast.Player!.Source.Volume));

        Seconds(3);
        Assert.Equal(full, music.Volume);

        // An _item line lowers music and effects alike to 0.6, where _Success took them to 0.4 and
        // 0.25.
        const float beside = 0.6f;
        Sounds.PlayVoice(mio, (int)VoiceInner._item, null);
        Seconds(0.1f);
        Assert.Equal((full * beside, beside), (music.Volume, Sounds.Play("UI", "UI_Award").Player!.Source.Volume));

        Seconds(3);
        Sounds.Play("CV_Mio", "Mio_say1");
        Seconds(0.1f);
        Assert.Equal(full * beside, music.Volume, 4);

        Seconds(3);
        // A voice volume this close to none must leave the music at full.
        const float shownAsNone = 0.004f;
        Sounds.SetVolume(SoundSetting.Voice, shownAsNone);
        Sounds.PlayVoice(mio, (int)VoiceInner._Success, null);
        Seconds(0.5f);
        Assert.Equal(full, music.Volume);
    }

    [Fact]
    public void A_pilot_falls_silent_when_another_begins_to_speak_in_a_story()
    {
        var leader = Sounds.PlayVoice(new GirlSkinData { GirlVoice = "Mio" }, (int)VoiceInner._start, null)!.Value;
        Babble babble = new();
        babble.SpeakInVoice("Netta", silent: true);
        Frames(2);
        Assert.Equal(BaseAtom.State.Playing, leader.state);
        babble.SpeakInVoice("Netta");
        Seconds(0.5f);
        Assert.Equal(BaseAtom.State.InPool, leader.state);
    }

    [Fact]
    public void A_film_is_as_loud_as_the_music_and_stands_still_with_its_picture()
    {
        Assets.Add("test.template", "Film\n  +FilmSound\n  +StateMachine");
        var film = Assets.Load<Template>("Film")!.Spawn<FilmSound>();
        film.Sound(Engine);
        // Music and effects are set apart to show which one the film obeys: its volume is the
        // row's own times 0.3, not 0.
        Game.SetVolume(SoundSetting.Music, 0.3f);
        Game.SetVolume(SoundSetting.Effects, 0);
        Frames();
        var sound = Sounds.Node.GetAllBelow<SoundSource>().Single();
        var usual = DatasManager.Get<CriTableData>(Engine)!.Volume;
        Assert.Equal((usual * 0.3f, false), (sound.Volume, sound.Paused));

        film.Node.Get<StateMachine>()!.Speed = 0;
        Frames(2);
        Assert.True(sound.Paused);
    }

    [Fact]
    public void A_sound_stays_where_its_pooled_node_left_it()
    {
        var bullet = new Node("Bullet") { Position = new Vector3(20, 0, 0) };
        var blast = Sounds.Play("SE_Blast", "Blast_Large", bullet).Player!;
        // The bullet goes to the pool and comes back elsewhere, while the blast must stay at 20
        // instead of moving along to -20.
        bullet.Active = false;
        Frames();
        (bullet.Position, bullet.Active) = (new Vector3(-20, 0, 0), true);
        Frames();
        Assert.Equal(20, blast.Node.Position.X);
    }

    [Theory]
    [InlineData(0.5f, 0.5f)]
    [InlineData(3, Limiter.Ceiling)]
    public void A_sudden_blast_is_turned_down_in_time_and_a_quiet_sound_is_left_alone(float height, float expected)
    {
        // A thousand silent frames, then a full-height wave at once, in the second channel alone.
        // The maximum covers the onset, so a limiter that reacted late would exceed the expected
        // peak.
        var frames = Enumerable.Range(0, 4800).Select(i => new Vector2(0, i < 1000 ? 0 : height * MathF.Cos(i / 9f))).ToArray();
        new Limiter().Process(frames);
        Assert.Equal(expected, frames.Max(frame => MathF.Abs(frame.Y)), tolerance: 0.01f);
    }

    [Theory]
    [InlineData(VoiceInner._touch1, true)]
    [InlineData(VoiceInner._game_title, false)]
    public void A_voice_moves_the_mouth_of_its_speaker(VoiceInner line, bool moves)
    {
        List<bool> shown = [];
        HashSet<(string, int, int)> frames = [];
        LipSync.lipSyncShowEvent += (_, isShown) => shown.Add(isShown);
        LipSync.lipSyncFrameEvent += (name, level, face, _) => frames.Add((name, level, face));

        var voice = Sounds.PlayVoice(new GirlSkinData { GirlVoice = "Mio" }, (int)line, new VoiceData { Face = 2 });
        Assert.Equal(SoundStatus.Playing, voice?.status);
        Until(() => voice?.state == BaseAtom.State.InPool);

        // A line that moves the mouth shows it once and hides it once, and its frames carry the
        // face 2 given in VoiceData. The other line must not show the mouth at all.
        Assert.Equal(moves ? [true, false] : [], shown);
        Assert.Equal(moves, frames.IsSupersetOf([("CV_Mio", 0, 2), ("CV_Mio", 3, 2)]));
    }

    [Fact]
    public void What_she_says_in_every_fight_is_never_said_the_same_way_twice_running()
    {
        var takes = Enumerable.Range(0, 12).Select(_ => Sounds.Play("CV_Mio", "Mio_skill1").Player!.Source.TakeNumber).ToList();

        Assert.Equal(3, takes.Distinct().Count());
        // Zip pairs each take with the next, so no two neighbours may be equal; the check above
        // demands that three different takes occur.
        Assert.DoesNotContain(takes.Zip(takes.Skip(1)), pair => pair.First == pair.Second);
    }

    [Fact]
    public void A_line_without_a_mouth_record_is_listened_to()
    {
        App.IsRepeatable = true;
        // Turns the recorded mouth data off, so the levels must come from the sound itself.
        Sounds.useRecordData = false;
        List<int> levels = [];
        LipSync.lipSyncFrameEvent += (_, level, _, _) => levels.Add(level);

        var sound = Sounds.Play("CV_Mio", "Mio_touch1", showLipSync: true);
        Until(() => sound.state == BaseAtom.State.InPool);

        App.IsRepeatable = false;
        Assert.Equal((0, 3, 0), (levels[0], levels.Max(), levels[^1]));
    }

    [Theory]
    [InlineData(800, 1200, 0.2f, Viseme.A)]
    [InlineData(300, 2300, 0.2f, Viseme.I)]
    [InlineData(500, 1000, 0.2f, Viseme.O)]
    [InlineData(6000, 7100, 0.2f, Viseme.S)]
    [InlineData(800, 1200, 0.005f, Viseme.Silence)]
    public void A_voice_is_heard_as_the_shape_that_makes_it(int low, int high, float loudness, Viseme expected)
    {
        const int rate = 44100;
        // Two tones, the higher at half the strength, imitate the voice. SinPi counts in half
        // turns, hence 2 * frequency * time. The last case repeats the tones of the first at a
        // fortieth of the loudness and must count as silence.
        var samples = Enumerable.Range(0, 2048)
            .Select(i => loudness * (float.SinPi(2f * low * i / rate) + float.SinPi(2f * high * i / rate) / 2));
        var analyzer = new VisemeAnalyzer(gain: 100, smoothing: 0.5f);
        analyzer.Hear([.. samples], rate);
        Assert.Equal(expected, Enum.GetValues<Viseme>().MaxBy(shape => analyzer[shape]));
    }

    [Fact]
    public void What_is_missing_is_logged_and_ends_at_once()
    {
        Assert.Null(Sounds.Play(0));
        Assert.Null(Sounds.Play(7));
        // A missing sheet still gives a handle, which must end by itself, whereas an unknown
        // number gives null.
        var sound = Sounds.Play("SE_Nowhere", "Nothing");
        Sounds.Play("UI", "Nothing");
        Frames(2);

        Assert.Equal(BaseAtom.State.InPool, sound.state);
        HashSet<string> errors =
            ["缺少声音数据\t7", "没有名字为Audio/SE_Nowhere.acb的cri音频资源！", "The cue sheet \"UI\" has no cue \"Nothing\"."];
        Assert.Superset(errors, TakeErrors().ToHashSet());
    }

    [Fact]
    public void The_listener_stands_where_the_camera_looks()
    {
        var camera = new Node("Camera") { Position = new Vector3(0, 0, -10) };
        camera.Add(new CRIListenerSetter { z = 2 });
        Frames();
        // z is not a distance from the camera, which would give -8: the value 2 puts the listener
        // at Z = -2.
        Assert.Equal(new Vector3(0, 0, -2), Sounds.listener.Position);
    }

    private static float LoudnessOfShot()
    {
        var shot = Sounds.Play("SE_Weapon", "Light_Shot").Player!.Source;
        // The wait also spaces the shots of a volley 0.05 seconds apart.
        Seconds(0.05f);
        return shot.Loudness;
    }

    private static bool IsPlaying(string cue) => Sounds.Node.GetAllBelow<SoundSource>().Any(source => source.CueName == cue);

    /// <returns>What the left speaker would play.</returns>
    private static short[] Record(float seconds, Action? begin = null)
    {
        var path = Path.Combine(TestFolder.Create(), "sound");
        AudioDevice.Record(path);
        // Starts the sounds once the device is recording, so that their beginning is in the file.
        begin?.Invoke();
        Seconds(seconds);
        AudioDevice.Close();
        var samples = MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(path + ".wav").AsSpan(44)).ToArray();
        return [.. samples.Where((_, index) => index % 2 == 0)];
    }

    /// <summary>At which second of the whole the part begins.</summary>
    private static float PlaceOf(ReadOnlySpan<short> part, ReadOnlySpan<short> whole)
    {
        // It may have faded in.
        var skipped = part.Length / 2;
        // Takes 2000 samples from the middle, so the part needs about 4000. Of 17640 samples, the
        // stretch begins at 8820.
        var sample = part.Slice(skipped, 2000);
        var (best, place) = (0.0, 0);
        for (var start = 0; start <= whole.Length - sample.Length; start++)
        {
            // own starts at 1 so that a silent stretch of the whole does not divide by zero.
            var (both, own) = (0.0, 1.0);
            for (var index = 0; index < sample.Length; index++)
            {
                both += sample[index] * whole[start + index];
                own += whole[start + index] * whole[start + index];
            }

            // Dividing by the strength of the stretch keeps loud passages from winning over the
            // matching one.
            if (both / Math.Sqrt(own) is var likeness && likeness > best)
                (best, place) = (likeness, start);
        }

        // The match belongs to the middle of the part, so its skipped half is taken off again.
        return (place - skipped) / (float)AudioDevice.RecordingRate;
    }
}
