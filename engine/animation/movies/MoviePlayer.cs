using Tideward.Engine.UI;

namespace Tideward.Engine.Animation;

/// <summary>Whether a movie waits, plays or has reached its end.</summary>
public enum MovieStatus
{
    Stop,
    Playing,
    PlayEnd,
}

/// <summary>
/// Plays a movie in real time on the image of its node. It starts by itself when it is shown or given a new path.
/// </summary>
public class MoviePlayer : Component
{
    private Movie? movie;
    private SoundSource? sound;
    private Image? image;
    private StateMachine? stage;

    /// <summary>Lets the game load a sheet that a movie is about to play from.</summary>
    public static Action<string>? SheetNeeded { get; set; }

    /// <summary>A movie that cannot be loaded is logged and ends at once, so that no caller waits for it.</summary>
    public string Path
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                Play();
        }
    } = "";

    public MovieStatus Status { get; private set; }
    public bool Paused { get; set; }
    public float Volume { get; set; } = 1;

    /// <summary>Seconds played.</summary>
    public float Time { get; private set; }

    public void Play(float fromSeconds = 0)
    {
        Stop();
        if (Path.Length == 0)
            return;
        movie = Assets.Load<Movie>(Path);
        if (movie is null)
        {
            Log.Error($"There is no movie \"{Path}\".");
            Status = MovieStatus.PlayEnd;
            return;
        }

        Time = fromSeconds;
        Paused = false;
        Status = MovieStatus.Playing;
        Show(movie.FrameAt(Time));
        SetStage(movie);
        if (movie.Sheet.Length > 0)
            PlaySound(movie);
    }

    public void Stop()
    {
        Status = MovieStatus.Stop;
        sound?.Stop();
        stage?.Node.Destroy();
        stage = null;
        Show(null);
    }

    /// <param name="frame">Null while no movie plays.</param>
    protected virtual void Show(Sprite? frame)
    {
        image ??= Node.Get<Image>();
        if (image is null)
            return;
        image.Sprite = frame;
        image.Hidden = frame is null;
    }

    protected override void OnEnable() => Play();

    protected override void OnDisable() => Stop();

    protected override void OnStep()
    {
        sound?.Paused = Paused;
        sound?.Volume = Volume;
        stage?.Speed = Paused ? 0 : 1;
        if (Status != MovieStatus.Playing || Paused)
            return;

        Time += Clock.RealDelta;
        Show(movie!.FrameAt(Time));
        if (Time < movie.Seconds)
            return;
        Status = MovieStatus.PlayEnd;
        sound?.Stop();
    }

    private void SetStage(Movie movie)
    {
        stage = movie.Stage?.Spawn<StateMachine>(Node);
        if (stage is not null && Time > 0)
            stage.Play(stage.Current().Hash, normalizedTime: Time / movie.Seconds);
    }

    private void PlaySound(Movie movie)
    {
        SheetNeeded?.Invoke(movie.Sheet);
        sound ??= Node.Add<SoundSource>();
        sound.Sheet = movie.Sheet;
        sound.CueName = movie.Cue;
        sound.Volume = Volume;
        sound.StartMilliseconds = (int)(Time * 1000);
        sound.Play();
    }
}
