namespace Tideward.Media;

/// <summary>Every sound of the game is played here. This file holds start-up, cue sheets and the play itself.</summary>
public sealed partial class CriManager : Component
{
    /// <summary>The folder of the content that holds the audio project and the cue sheets.</summary>
    public const string localPath = "Audio";

    public const string acfFilename = "Quillane.acf";
    public const string SheetExtension = ".acb";
    private const string InterfaceSheet = "UI";

    private readonly Dictionary<string, CueSheetSetting> cueSheetSettings = [];
    private ClassInstancePool<AtomPlayer> atomPool = null!;
    private Node plainSounds = null!;
    private Node placedSounds = null!;

    /// <summary>A sound begins, or its delay does, whether or not anything is heard of it in the crowd.</summary>
    public event Action<BaseAtom>? Played;

    public static CriManager? instance { get; private set; }

    /// <summary>Whether the audio project has been read; until then nothing plays.</summary>
    public bool registerdToAtom { get; private set; }

    /// <summary>When off, mouths follow the sound of a line even if its movement was recorded.</summary>
    public bool useRecordData { get; set; } = true;

    /// <summary>How they do so, where the line itself says nothing about it.</summary>
    public MouthTuning LiveMouths { get; set; } = new();

    public Node listener { get; private set; } = null!;

    /// <summary>Runs after every opening of the bundles, and first lets go of all that an earlier run loaded.</summary>
    public void Init()
    {
        Release();
        ResetChannels();
        RegisterAcf();
        AddCueSheet(InterfaceSheet);
    }

    /// <returns>Null for row 0, for a missing row, and before the tables are loaded.</returns>
    public BaseAtom? Play(
        int criTableIndex, Node? follower = null, float startDelay = 0, float stopDelay = 0, bool showLipSync = false,
        VoiceData? voiceData = null) =>
        RowOf(criTableIndex) is { } row ? Play(row, follower, startDelay, stopDelay, showLipSync, voiceData) : null;

    public BaseAtom Play(
        CriTableData criTableData, Node? follower = null, float startDelay = 0, float stopDelay = 0, bool showLipSync = false,
        VoiceData? voiceData = null)
    {
        var player = PreSet(criTableData.CueSheet, criTableData.CueName, criTableData.Volume, criTableData.Pitch);
        return Start(player, follower, startDelay, stopDelay, showLipSync, voiceData);
    }

    /// <param name="cueName">Empty for the cue that is named like its sheet.</param>
    public BaseAtom Play(
        string cueSheet, string? cueName, Node? follower = null, float volume = 1, float startDelay = 0, float stopDelay = 0,
        bool showLipSync = false, VoiceData? voiceData = null)
    {
        var player = PreSet(cueSheet, string.IsNullOrEmpty(cueName) ? cueSheet : cueName, volume, 0);
        return Start(player, follower, startDelay, stopDelay, showLipSync, voiceData);
    }

    public BaseAtom? CustomPlay(int criTableIndex, Action<BaseAtom>? setter) =>
        RowOf(criTableIndex) is { } row ? CustomPlay(row, setter) : null;

    /// <summary>Lets the setter adjust the sound before it starts.</summary>
    public BaseAtom CustomPlay(CriTableData criTableData, Action<BaseAtom>? setter)
    {
        var player = PreSet(criTableData.CueSheet, criTableData.CueName, criTableData.Volume, criTableData.Pitch);
        setter?.Invoke(new BaseAtom(player));
        return PostSet(player);
    }

    public void SetListenerPosition(float x, float y, float z) => listener.Position = new Vector3(x, y, z);

    public void RemoveCueSheet(string cueSheet)
    {
        if (!cueSheetSettings.Remove(cueSheet, out var sheet))
        {
            Log.Info($"删除失败,{cueSheet}不存在");
            return;
        }

        sheet.chanelSetting.cueSheetSettings.Remove(sheet);
        sheet.baseAtoms.ForEach(player => player.Stop());
        CueSheets.Remove(cueSheet);
    }

    public void Remove(SoundSetting channel)
    {
        while (Channel(channel).cueSheetSettings is [var sheet, ..])
            RemoveCueSheet(sheet.cueSheet);
    }

    public void RemoveAll()
    {
        foreach (var channel in chanelSettings)
            Remove(channel.soundSetting);
    }

    internal BaseAtom? PlayAt(int criTableIndex, Node node, bool use3dPositioning) =>
        Play(criTableIndex, use3dPositioning ? node : listener);

    internal void RemoveSound(AtomPlayer player)
    {
        if (CurrentMusic?.Player is null)
            CurrentMusic = null;
        player.Sheet.baseAtoms.Remove(player);
        player.Follower = null;
        atomPool.Despawn(player);
    }

    protected override void OnCreate()
    {
        instance = this;
        AudioDevice.Listener = listener = new Node("Listener", Node);
        MoviePlayer.SheetNeeded = sheet => AddCueSheet(sheet);
        plainSounds = new Node("_2DContainers", Node);
        placedSounds = new Node("_3DContainers", Node);
        var free = new Node("AtomPool", Node);
        atomPool = new ClassInstancePool<AtomPlayer>(NewPlayer, player =>
        {
            player.Node.Active = false;
            player.Node.SetParent(free, keepWorld: false);
        });
        if (AssetBundleManager.instance?.criItems is not null)
            Init();
    }

    protected override void OnStep() => GiveWay();

    protected override void OnDestroy()
    {
        if (instance != this)
            return;
        Release();
        MoviePlayer.SheetNeeded = null;
        instance = null;
    }

    private static CriTableData? RowOf(int criTableIndex)
    {
        if (criTableIndex == 0 || !DatasManager.isInit)
            return null;
        var row = DatasManager.Get<CriTableData>(criTableIndex);
        if (row is null)
            Log.Error($"缺少声音数据\t{criTableIndex}");
        return row;
    }

    private void Release()
    {
        foreach (var channel in chanelSettings)
            channel.Setter(player => player.StopImmediately());
        RemoveAll();
        CurrentMusic = null;
    }

    private AtomPlayer NewPlayer()
    {
        var player = new Node("Sound", plainSounds).Add<AtomPlayer>();
        player.Manager = this;
        return player;
    }

    private CueSheetSetting AddCueSheet(string name)
    {
        if (cueSheetSettings.TryGetValue(name, out var loaded))
            return loaded;
        var channel = Channel(ChannelOf(name));
        var sheet = cueSheetSettings[name] = new CueSheetSetting(name, channel);
        channel.cueSheetSettings.Add(sheet);
        RegisterAcb(name);
        return sheet;
    }

    private void RegisterAcf() => registerdToAtom = CueSheets.LoadProject($"{localPath}/{acfFilename}");

    private void RegisterAcb(string name)
    {
        if (registerdToAtom)
            CueSheets.Add(name, $"{localPath}/{name}{SheetExtension}");
        else
            Log.Error("ACF未注册时就开始注册ACB\t" + name);
    }

    private AtomPlayer PreSet(string cueSheet, string cueName, float volume, float pitch)
    {
        if (cueSheet.Length == 0)
            cueSheet = cueName.Split('_')[0];
        var sheet = AddCueSheet(cueSheet);
        var player = atomPool.Spawn();
        player.Init(sheet, cueName, volume, pitch);
        if (sheet.chanelSetting.soundSetting == SoundSetting.Music && !cueSheet.Contains(MissionMusic))
        {
            CurrentMusic?.Stop();
            CurrentMusic = new BaseAtom(player);
        }

        return player;
    }

    private BaseAtom Start(
        AtomPlayer player, Node? follower, float startDelay, float stopDelay, bool showLipSync, VoiceData? voice)
    {
        player.Follower = follower;
        player.StartDelay = startDelay;
        player.StopDelay = stopDelay;
        player.Mouth = showLipSync && !Canvas.Rests ? MouthFor(player, voice) : null;
        return PostSet(player);
    }

    private BaseAtom PostSet(AtomPlayer player)
    {
        player.Node.SetParent(player.Follower is null ? plainSounds : placedSounds, keepWorld: false);
        player.Sheet.baseAtoms.Add(player);
        player.Play();
        var sound = new BaseAtom(player);
        Played?.Invoke(sound);
        return sound;
    }
}
