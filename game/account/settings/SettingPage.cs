/*
 * Shows the settings and ties each row to its stored value. Opening the page or choosing a tab
 * runs ShowTab, which binds the rows of every tab anew, so they match the storage even if it
 * changed elsewhere. A row's change then runs the lambda given to Bind, which stores the value
 * and, where needed, makes the game apply it. Meanwhile OnStep follows the window's state each
 * frame and refreshes the device line and account buttons about once a second.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Account;

/// <summary>The settings of this machine, and the way to the account.</summary>
public sealed class SettingPage : OLUIPage<SettingPageUI>
{
    public SettingPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/SettingUI/SettingUI";

    /// <summary>
    /// Stepping back presses the page's own button, so both ways out run the same click handler.
    /// </summary>
    public override void StepBack() => ui.btn_Back.Press();
}

/// <summary>The tabs of settings, and the buttons that concern the account.</summary>
public sealed class SettingPageUI : BaseUI
{
    private const float DeviceSeconds = 1, EdgeSeconds = 1.5f;
    /// <summary>
    /// The f makes this a float division, about 0.033; with two whole numbers it would be 0.
    /// </summary>
    private const float RowDelay = 0.1f, RowGap = 1 / 30f;

    [Part] internal Button btn_Back = null!;
    [Part] private Button btn_Bg = null!, btn_logout = null!, btn_AwardCode = null!, btn_copyID = null!;
    [Part] private Node logout = null!, awardCode = null!;
    [Part("BattleSheet/Deck")] private Node battleDeck = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private EnableSwitch settingItemViews = null!;
    [Part] private Label screenSize = null!;

    /// <summary>Frames the room that a margin leaves, for as long as the player tries it out.</summary>
    [Part] private Box edge = null!;

    [Part] private SettingFloatCell music = null!, sound = null!, voice = null!, margin = null!, heightMargin = null!;
    [Part] private SettingFloatCell battleMargin = null!;
    [Part] private SettingIntCell frameRate = null!, windowSize = null!, poseRate = null!;
    [Part] private SettingBoolCell fullScreen = null!, allEffect = null!, motionBlur = null!, glass = null!, bloom = null!;
    [Part] private SettingBoolCell lampGlow = null!, fringe = null!, sunShaft = null!;
    [Part] private SettingBoolCell light = null!, reflex = null!, warp = null!, weather = null!, outline = null!;
    [Part] private SettingBoolCell hateLine = null!, skillArea = null!, battleShake = null!, autoSkill = null!, preLoad = null!;
    [Stored] private string[] tabNames = [];

    /// <summary>
    /// Real seconds since ShowDevice last ran.
    /// </summary>
    private float sinceDevice;
    /// <summary>
    /// The routine that will hide the edge frame, kept so that a newer change can stop it.
    /// </summary>
    private Routine? edgeFading;

    /// <summary>Lets the player hear the volume that she is setting.</summary>
    private BaseAtom? sample;

    /// <summary>Leaving the account in the middle of a battle would lose it.</summary>
    private static bool IsInBattle => ClipSurroundings.InBattle;

    /// <summary>
    /// Also true while there is no sample yet, because null does not match the pattern.
    /// </summary>
    private bool IsSampleOver => sample is not { state: BaseAtom.State.Playing };

    public override void RefreshData(object? data)
    {
        // A click on logout disables the button, so it has to be made usable again whenever the
        // page is shown anew.
        btn_logout.Interactable = true;
        ShowDevice();
        ShowTab(tabs.CurrentIndex);
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = btn_Bg.OnClick = _ => OLUIPage.ClosePage(page);
        btn_copyID.OnClick = _ => CopyID();
        btn_AwardCode.OnClick = _ => OLUIPage.ShowPage<InputAwardCodeAlertPage>();
        btn_logout.OnClick = button =>
        {
            // Keeps a second press from sending another logout while the first is under way.
            button.Interactable = false;
            ZEVavaDor.logout();
        };
    }

    protected override void OnStart()
    {
        tabs.action = ShowTab;
        tabs.RegisterButton(tabNames);
    }

    protected override void OnStep()
    {
        base.OnStep();

        // The desktop's own key leads into the full screen, too, and a chosen size out of it. She may also have drawn the window.
        fullScreen.SetValue(App.FullScreen);
        // Show only marks a button. SetValue would report the choice, and so store it and resize
        // the window every frame. Null leaves all the buttons unmarked.
        windowSize.Show(App.HasWantedSize && !App.FullScreen ? LocalStorage.screenSize : null);
        // Real time keeps the device line fresh even while the game's own clock is stopped.
        sinceDevice += Clock.RealDelta;
        if (sinceDevice > DeviceSeconds)
            ShowDevice();
    }

    private static void CopyID()
    {
        // Copies the channel and the uid with a comma between them. Without a login the clipboard
        // keeps what it had, and the player is told that there is nothing to copy.
        if (ServerManager.SDKLoginSuccess())
            Clipboard.Text = $"{PublisherChannel.Current},{ServerManager.access_uid}";
        UGUITools.ShowFloatWords(
            GetLanguageString(ServerManager.SDKLoginSuccess() ? AccountTexts.Copied : AccountTexts.NothingToCopy));
    }

    /// <summary>What a player can pass on when she reports a fault.</summary>
    private void ShowDevice()
    {
        // Starting the count again here means that opening the page also puts off the next timed
        // refresh by a full second.
        sinceDevice = 0;

        // On the title the login may go through while the page is open.
        logout.Active = !IsInBattle && KelpraManage.instance.KPCallbackListerner.islogin;
        // A login at the publisher is enough for the logout button, but the award code needs the
        // game's own login state to be LoggedIn.
        awardCode.Active = !IsInBattle && ServerManager.loginState == LoginState.LoggedIn;

        // The pictures make room for it. On the title nobody would keep what she chooses.
        autoSkill.Node.Active = LocalUserStorage.init && DataTools.CheckButtonOpen(ButtonOpenType.AutoBattle);
        battleDeck.Active = !autoSkill.Node.Active;
        // Shifting by 20 bits turns bytes into mebibytes: 268435456 becomes 256. The first number
        // is managed memory, the second the whole process. Passing false avoids forcing a garbage
        // collection on every refresh.
        screenSize.Text = $"{GetLanguageString(AccountTexts.Resolution)}{Screen.Width}x{Screen.Height}"
            + $"{GetLanguageString(AccountTexts.Memory)}{GC.GetTotalMemory(false) >> 20}/{Environment.WorkingSet >> 20}"
            + $" CPU：{Device.Model}  GPU：{Device.Graphics}({Device.GraphicsApi})";
    }

    /// <summary>
    /// Takes no margin, only which of the two is meant, and asks StrangeScreenConfig for it.
    /// Callers therefore store the new value before they call.
    /// </summary>
    private void ShowEdge(bool isInBattle)
    {
        var margin = StrangeScreenConfig.MarginOf(isInBattle);
        edge.Inset = new(margin, StrangeScreenConfig.resolutionSetOffset, margin, StrangeScreenConfig.resolutionSetOffset);
        // An older routine would hide the frame too early. With changes at 0 and 1 seconds, it
        // would vanish at 1.5 instead of 2.5.
        edgeFading?.Stop();
        edgeFading = Run(Fade());

        IEnumerator<Wait> Fade()
        {
            edge.Node.Active = true;
            yield return Wait.RealSeconds(EdgeSeconds);
            edge.Node.Active = false;
        }
    }

    private void ShowTab(int tab)
    {
        // A negative index counts as the first tab, since it could not be used to look up a sheet.
        var sheet = Math.Max(tab, 0);
        settingItemViews.SetActive(sheet);

        // A battle may stand still below.
        AnimatorUtils.PlayCellAnim(settingItemViews.SwitchTargets[sheet], RowGap, RowDelay, unscaledTime: true);
        // Rebinding is harmless to the storage: Bind detaches the old action while it sets the
        // value, so nothing is reported until the player changes something.
        BindSound();
        BindPicture();
        BindEffects();
        battleMargin.Bind(LocalStorage.battleScreenOffse, units =>
        {
            // The slider gives a float and the cast drops the fraction, so 12.9 is stored as 12.
            LocalStorage.battleScreenOffse = (int)units;
            ShowEdge(isInBattle: true);
        });
        hateLine.Bind(LocalStorage.showHateLine, on => LocalStorage.showHateLine = on);
        skillArea.Bind(LocalStorage.showSkillArea, on => LocalStorage.showSkillArea = on);
        battleShake.Bind(LocalStorage.isBattleShake, on => LocalStorage.isBattleShake = on);
        // Unlike its neighbours, this one is kept by Battle and not written to LocalStorage here.
        autoSkill.Bind(Battle.IsAutoSkill, on => Battle.IsAutoSkill = on);
    }

    private void BindSound()
    {
        music.Bind(LocalStorage.musicVolume, volume =>
        {
            LocalStorage.musicVolume = volume;
            Game.SetVolume(SoundSetting.Music, volume);
        });
        voice.Bind(LocalStorage.voiceVolume, volume =>
        {
            LocalStorage.voiceVolume = volume;
            Game.SetVolume(SoundSetting.Voice, volume);
            // Dragging the slider reports many values in a row; a new sample starts only when the
            // last has ended, so they do not pile up. The voice and sound rows share this one
            // field, so each also waits for the other's sample.
            if (IsSampleOver)
                sample = Game.instance.criManager.PlayRandomVoice(VoiceInner._productionteam);
        });
        sound.Bind(LocalStorage.soundVolume, volume =>
        {
            LocalStorage.soundVolume = volume;
            // One slider drives two volumes, the effects and the interface.
            Game.SetVolume(SoundSetting.Effects, volume);
            Game.SetVolume(SoundSetting.UI, volume);
            if (IsSampleOver)
                sample = Game.Play("UI", "UI_Select");
        });
    }

    private void BindPicture()
    {
        // Sets the window and the stored choice together. OnStep feeds the real state into this
        // toggle, so a switch made with the desktop's key is reported here and stored as well.
        fullScreen.Bind(App.FullScreen, on => App.FullScreen = LocalStorage.isFullScreen = on);
        windowSize.Bind(LocalStorage.screenSize, choice =>
        {
            LocalStorage.screenSize = choice;
            Game.RefreshScreenSize();
        });
        margin.Bind(StrangeScreenConfig.BorderOffseX, units =>
        {
            // The value is written both to the storage and to the live configuration, which
            // ShowEdge reads next.
            StrangeScreenConfig.BorderOffseX = LocalStorage.screenOffse = (int)units;
            ShowEdge(isInBattle: false);
        });
        heightMargin.Bind(LocalStorage.fullScreenOffse, share =>
        {
            LocalStorage.fullScreenOffse = share;
            // The live offset has to be updated before ShowEdge, which takes the frame's other
            // inset from resolutionSetOffset.
            StrangeScreenConfig.SetResolutionYAdd(share);
            ShowEdge(isInBattle: false);
        });
        frameRate.Bind(LocalStorage.vSyncCount, choice =>
        {
            // What is stored is the index of the pressed button, counted from 0, so the order of
            // the buttons in the row carries meaning.
            LocalStorage.vSyncCount = choice;
            Game.RefreshFrameRate();
        });
        poseRate.Bind(LocalStorage.spineFrameRate, choice =>
        {
            LocalStorage.spineFrameRate = choice;
            Game.RefreshSpineFrameRate();
        });
        preLoad.Bind(LocalStorage.preLoad, on => LocalStorage.preLoad = on);
    }

    private void BindEffects()
    {
        // Bind does not run its action for the first value, so the dependent rows must be enabled
        // or disabled here by hand.
        AllowEffects(LocalStorage.allEffect);
        allEffect.Bind(LocalStorage.allEffect, on =>
        {
            LocalStorage.allEffect = on;
            AllowEffects(on);
            Game.RefreshPostLayerEnabled(on);
            Game.RefreshPostEffectEnabled();
        });
        BindPostEffect(bloom, LocalStorage.bloom, on => LocalStorage.bloom = on);
        BindPostEffect(lampGlow, LocalStorage.custombloom, on => LocalStorage.custombloom = on);
        BindPostEffect(fringe, LocalStorage.chromatic, on => LocalStorage.chromatic = on);
        sunShaft.Bind(LocalStorage.sunShaft, on => LocalStorage.sunShaft = on);
        BindPostEffect(motionBlur, LocalStorage.camerablur, on => LocalStorage.camerablur = on);
        BindPostEffect(reflex, LocalStorage.reflex, on => LocalStorage.reflex = on);
        BindPostEffect(outline, LocalStorage.outline, on => LocalStorage.outline = on);
        // The storage holds a number, not a flag: 0 and 1 both show as on, and 2 as off. Switching
        // off and on again turns a stored 0 into 1.
        light.Bind(LocalStorage.light < 2, on =>
        {
            LocalStorage.light = on ? 1 : 2;
            Game.RefreshLightQuality();
        });
        warp.Bind(LocalStorage.warp, on => LocalStorage.warp = on);
        weather.Bind(LocalStorage.weather, on => LocalStorage.weather = on);
        BindPostEffect(glass, LocalStorage.glass, on => LocalStorage.glass = on);

        static void BindPostEffect(SettingBoolCell cell, bool isOn, Action<bool> store) => cell.Bind(isOn, on =>
        {
            // Stored first, so that the refresh, which is given no value, runs with the new
            // setting already in place.
            store(on);
            Game.RefreshPostEffectEnabled();
        });
    }

    /// <summary>The single effects can be switched only while effects are on at all.</summary>
    private void AllowEffects(bool on) =>
        motionBlur.Usable = bloom.Usable = lampGlow.Usable = fringe.Usable = sunShaft.Usable =
            reflex.Usable = warp.Usable = on;
}
