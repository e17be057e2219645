using Tideward.Engine.UI;

namespace Tideward.Engine.Animation;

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
    private Movie? _movie;
    private SoundSource? _sound;
    private Image? _image;

    /// <summary>Lets the game load a sheet that a movie is about to play from.</summary>
    public static Action<string>? SheetNeeded { get; set; }

    /// <summary>A movie that cannot be had is logged and ends at once, so that nobody waits for it.</summary>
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
        _movie = Assets.Load<Movie>(Path);
        if (_movie is null)
        {
            Log.Error($"There is no movie \"{Path}\".");
            Status = MovieStatus.PlayEnd;
            return;
        }

        Time = fromSeconds;
        Paused = false;
        Status = MovieStatus.Playing;
        Show(_movie.FrameAt(Time));
        if (_movie.Sheet.Length > 0)
            PlaySound(_movie);
    }

    public void Stop()
    {
        Status = MovieStatus.Stop;
        _sound?.Stop();
        Show(null);
    }

    /// <param name="frame">None while no movie plays.</param>
    protected virtual void Show(Sprite? frame)
    {
        if ((_image ??= Node.Get<Image>()) is not { } image)
            return;
        image.Sprite = frame;
        image.Hidden = frame is null;
    }

    protected override void OnEnable() => Play();

    protected override void OnDisable() => Stop();

    protected override void OnStep()
    {
        _sound?.Paused = Paused;
        _sound?.Volume = Volume;
        if (Status != MovieStatus.Playing || Paused)
            return;

        Time += Clock.RealDelta;
        Show(_movie!.FrameAt(Time));
        if (Time < _movie.Seconds)
            return;
        Status = MovieStatus.PlayEnd;
        _sound?.Stop();
    }

    private void PlaySound(Movie movie)
    {
        SheetNeeded?.Invoke(movie.Sheet);
        _sound ??= Node.Add<SoundSource>();
        _sound.Sheet = movie.Sheet;
        _sound.CueName = movie.Cue;
        _sound.Volume = Volume;
        _sound.StartMilliseconds = (int)(Time * 1000);
        _sound.Play();
    }
}
