/*
 * Numbers under which the account pages look up their wording, mostly through
 * DataTools.GetLanguageString, so that no page holds the text itself. Some texts are given a value
 * to fill in, and some are joined with others, so the wording and the calling code have to change
 * together.
 */
namespace Tideward.Account;

/// <summary>The ids of what the account pages say.</summary>
internal static class AccountTexts
{
    public const int NoNetwork = 10011257;
    public const int DamagedContent = 10013837;
    public const int GatewayTimeout = 10011222;
    public const int GatewayFailed = 10011259;
    public const int VersionUnreadable = 10011226;
    public const int VersionTimeout = 10011227;
    public const int VersionFailed = 10011261;
    public const int AccountFailed = 10010739;
    public const int ServerListFailed = 10011265;
    public const int NoticesFailed = 10011256;
    /// <summary>
    /// Shown for a web request that failed and for an answer without a usable player id or game
    /// server.
    /// </summary>
    public const int WebLoginFailed = 10011230;
    /// <summary>
    /// The message of the dialog that EndSession raises; the next two label its buttons.
    /// StopLoginCoroutine uses the same two buttons for whatever error it is given.
    /// </summary>
    public const int SessionEnded = 10011234;
    public const int LogInAgain = 10011235;
    public const int Leave = 10011236;
    public const int LeaveQuestion = 10019101;
    public const int DateQuestion = 10019102;
    public const int DateIsRight = 10019103;
    public const int DateIsWrong = 10019104;
    public const int SetTheClock = 10019105;
    /// <summary>
    /// Filled in with the number of days, and only when that is above zero.
    /// </summary>
    public const int CalendarLead = 10019106;

    public const int NewClient = 10011371;
    public const int NewContent = 10012131;
    public const int ContentReady = 10011372;
    public const int ContentReadyEnd = 10011373;
    public const int PackageIsHere = 10019313;
    public const int Update = 10011223;
    public const int Later = 10011224;
    public const int NextTime = 10011225;

    public const int LastServer = 10011669;
    public const int NoLastServer = 10010286;
    public const int PickServer = 10010607;
    public const int ServerTesting = 10010609;
    public const int ServerClosed = 10010610;
    public const int ServerFull = 10010611;
    public const int NewRoleQuestion = 10010612;

    public const int Downloading = 10011665;
    public const int Downloaded = 10011663;
    public const int DownloadedDetail = 10011664;
    public const int Estimating = 10011666;
    public const int OverAnHour = 10011066;
    public const int Seconds = 10010628;
    public const int Minutes = 10011067;
    public const int TimeLeft = 10011970;
    public const int Queueing = 10011661;
    public const int QueueOver = 10011659;
    public const int QueueOverDetail = 10011660;
    public const int QueuePlace = 10011968;
    public const int QueueTime = 10011969;

    public const int NothingToCopy = 10011012;
    public const int Copied = 10011013;
    public const int Resolution = 10011998;
    public const int Memory = 10011999;
    public const int EnterCode = 10011073;
    /// <summary>
    /// Shown under GiftTitle when a code was accepted but left nothing in protoView to display.
    /// </summary>
    public const int EmptyGift = 10011074;
    public const int GiftTitle = 10011720;
    /// <summary>
    /// Stands in for the player's name in the deletion warning when that name is empty.
    /// </summary>
    public const int Nameless = 10072001;
    /// <summary>
    /// Filled in with the name. The warning is this text, then DeletePhrase, then DeleteEnd, joined
    /// without separators, so any spaces must be in the texts.
    /// </summary>
    public const int DeleteStart = 200007;
    /// <summary>
    /// Both shown and compared with what is typed, exactly and with case, so a new translation also
    /// changes what the player must enter.
    /// </summary>
    public const int DeletePhrase = 200008;
    public const int DeleteEnd = 200010;
    public const int DeleteMismatch = 2000011;
}
