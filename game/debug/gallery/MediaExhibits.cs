/*
 * Builds the gallery's samples of movies, staged scenes, voices and animated figures. Playback is
 * started by buttons, and its progress comes back either through callbacks that Report or through
 * a state polled by Watch. The mouth sample is the most involved: its sliders and buttons write to
 * the game's shared sound manager, which is set back when the sample closes. The sound sample
 * turns a buffer of samples into the heights of bars in every frame.
 */
namespace Tideward.Debugging;

/// <summary>The movies, voices and figures of the gallery.</summary>
internal static class MediaExhibits
{
    public static Exhibit[] All =>
    [
        Exhibit.Of<VideoManage>("A movie that asks before it is skipped, and a chapter's card after it.", (video, show) =>
        {
            // Without a card the callback marks the end of the movie; the next button passes a
            // card, and there the callback reports its closing.
            show.Offer("Movie", () => video.SetVideo("SampleMovie", null, () => show.Report("movie over")));
            show.Offer("Chapter", () =>
                video.SetVideo("SampleMovie", new ChapterCard("CHAPTER 1", "擱淺灣"), () => show.Report("card closed")));
        }),
        Exhibit.Of<MovieControllerGizmo>("Leaves a still of its movie.", (still, show) =>
            show.Watch(() => still.movieCtrl.Paused ? "frozen" : "playing")),
        Exhibit.Of<CriManaMovieControllerMutipleTarget>(
            "One movie on several sprites, which have their own pictures back after it.",
            (movie, show) =>
            {
                show.Offer("Play", () => movie.Path = "SampleMovie");
                show.Offer("Stop", movie.Stop);
                // The last target stands for them all. Its sprite must not be null, since the name
                // is read in every frame.
                show.Watch(() => movie.targets[^1].Sprite!.Name);
            }),
        Exhibit.Of<Director>("A staged scene: it sails, waits for a dialogue, and moors with a chime.", (director, show) =>
        {
            director.Paused += () => show.Report("paused");
            director.Stopped += () => show.Report("stopped");
            show.Offer("Play", () => director.Play());
            show.Offer("Resume", director.Resume);
        }),
        Exhibit.Of<UIMouth>("Moves with the pilot's voice: as it was recorded, or as it is heard.", (mouth, show) =>
        {
            var skin = DatasManager.Get<GirlSkinData>(1201)!;
            var sounds = Game.instance.criManager;
            mouth.CreateFrom(skin.ID, type: 0);
            // The sound manager outlives the sample, so both settings are put back on closing.
            // They return to fixed values, recorded data and a fresh tuning, and not to what was
            // found on opening.
            show.Closed += () => (sounds.useRecordData, sounds.LiveMouths) = (true, new());
            // Each lambda copies the tuning as it is when the slider moves and changes one field,
            // so the other sliders' settings survive.
            Tune("Gain", most: 200, sounds.LiveMouths.Gain, value => sounds.LiveMouths with { Gain = value });
            Tune("Speed", most: 60, sounds.LiveMouths.TweenSpeed, value => sounds.LiveMouths with { TweenSpeed = value });
            Tune("Swing", most: 120, sounds.LiveMouths.PriorAmout, value => sounds.LiveMouths with { PriorAmout = value });
            // The tuning takes a whole number here, and the cast drops the fraction: a share of
            // 0.257 gives 25.
            Tune("Smooth", most: 100, sounds.LiveMouths.Smooth, value => sounds.LiveMouths with { Smooth = (int)value });
            show.Offer("Recorded", () => Speak(recorded: true));
            show.Offer("Live", () => Speak(recorded: false));
            show.Watch(() => mouth.visible ? $"level {mouth.gT}" : "silent");

            void Speak(bool recorded)
            {
                // Chosen before the voice starts, so that it plays with the source that was asked
                // for.
                sounds.useRecordData = recorded;
                sounds.PlayVoice(skin, (int)VoiceInner._touch1, voiceData: null);
            }

            void Tune(string name, float most, float usual, Func<float, MouthTuning> tuned)
            {
                var slider = show.Part<Box>(name).Node.GetBelow<Slider>()!;
                // The slider holds a share of the maximum: a usual 50 of at most 200 stands at
                // 0.25, and 0.25 times 200 gives 50 back. It is set before the handler is added,
                // so placing it writes nothing to the tuning.
                slider.Value = usual / most;
                slider.Changed += share => sounds.LiveMouths = tuned(share * most);
            }
        }),
        Exhibit.Of<BattleGirlExpUI>("A pilot and what a battle has taught her.", (panel, show) =>
        {
            var pilot = DatasManager.Get<GirlData>(12)!;
            // The pilot goes in first, so the sample figures set below are the last to be written.
            panel.SetGirl(pilot.ID);
            (panel.lbl_girlName.Text, panel.lbl_level.Text, panel.lbl_addexpVal.Text) = (pilot.Name, "LV.4", "+120");
            panel.spr_expbar1.FillAmount = 0.6f;
            panel.eff_levelup.Active = true;
            panel.ExpCounter.SetNum(0, 120, panel.lbl_expVal);
        }),
        Exhibit.Of<SoundDisplayer>("Holds the latest samples of a sound.", (wave, show) =>
        {
            var bars = show.Part<Box>("Bars").Node;
            // One bar per sample. The loop below uses the sample's index to pick the child, so the
            // copies must be the first children of this node.
            show.Populate(bars, "SampleBar", wave.samples.Length, (_, _) => { });
            show.Offer("Play", wave.Node.Get<SoundSource>()!.Play);
            show.Watch(() =>
            {
                // The root lifts quiet samples, and the absolute value keeps negative ones from
                // giving NaN: 0.04 makes a height of 66, -0.25 makes 156, and silence leaves 6.
                foreach (var (index, sample) in wave.samples.Index())
                    bars.Children[index].Get<Box>()!.Height = 6 + MathF.Sqrt(MathF.Abs(sample)) * 300;
                return wave.samples.Any(sample => sample != 0) ? "sounding" : "silent";
            });
        }),
        Exhibit.Of<SpineColorChange>("The left figure is dyed for good, the right one flickers.", (dyed, show) =>
        {
            // Enables the component on every figure, while the read-out follows the one the
            // exhibit was handed.
            show.Offer("Dye", () => Array.ForEach(show.Node.GetAllBelow<SpineColorChange>(), dye => dye.Enabled = true));
            show.Watch(() => $"dyed {dyed.Node.Get<Skeleton>()!.Tint}");
        }),
    ];
}
