namespace Tideward.Core;

/// <summary>
/// The settings of the publisher, read from a file beside the program. The file lies outside the writable folder, so that no
/// download can change it.
/// </summary>
public sealed class ProgramSettings
{
    public const string FileName = "settings.json";

    /// <summary>The ECDSA public key, in PEM form, that patches are signed for. Without one no patch is loaded.</summary>
    public string? patchPublicKey;

    /// <summary>The two halves of the key of <see cref="SecretHelper"/>, which must be the server's.</summary>
    public long cipherKeyLow;
    public long cipherKeyHigh;

    public static ProgramSettings Current
    {
        get => field ??= Load(Path.Combine(AppContext.BaseDirectory, FileName));
        set;
    }

    private static ProgramSettings Load(string path) =>
        (File.Exists(path) ? JSONUtils.Decode<ProgramSettings>(File.ReadAllText(path)) : null) ?? new ProgramSettings();
}
