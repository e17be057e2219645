using System.Reflection;
using System.Security.Cryptography;
using HarmonyLib;

namespace Tideward.Core;

/// <summary>
/// Replaces methods of the game by those of a downloaded assembly. Beside the patch lies its ECDSA signature (SHA-256, DER) in
/// a file of the same name plus ".sig", which must fit <see cref="ProgramSettings.patchPublicKey"/>.
/// </summary>
public static class PatchLoader
{
    public const string PatchFile = "FixPatch.bytes";

    /// <summary>Takes the place of <see cref="PatchFile"/> when it is there, whatever version the content has.</summary>
    public const string OverrideFile = "Tideward.Game.patch.bytes";

    private const string Owner = "tideward.patch";

    private static byte[]? applied;

    /// <summary>Applies the patch in a content folder, if any. One that fails in any way leaves the game as built.</summary>
    public static void Load(string folder)
    {
        try
        {
            Apply(Choose(folder) is { } path ? ReadVerified(path) : null);
        }
        catch (Exception failure)
        {
            Apply(null);
            Log.Error($"The patch in \"{folder}\" is refused: {failure.Message}");
        }
    }

    private static string? Choose(string folder)
    {
        var replacement = Path.Combine(folder, OverrideFile);
        if (File.Exists(replacement))
            return replacement;
        var patch = Path.Combine(folder, PatchFile) is var path && File.Exists(path) ? path : null;
        var versionFile = Path.Combine(folder, "version.txt");
        var hasVersion = File.Exists(versionFile);
        if (hasVersion && int.TryParse(File.ReadAllText(versionFile), out var version)
            && version >= Const.GetScriptClientVersion())
            return patch;
        if (hasVersion || patch is not null)
            Log.Info("客户端版本号较高，不加载脚本资源。");
        return null;
    }

    // The bytes that were checked are the bytes that are loaded: the file is not read a second time.
    private static byte[] ReadVerified(string path)
    {
        if (ProgramSettings.Current.patchPublicKey is not { Length: > 0 } publicKey)
            throw new CryptographicException($"{ProgramSettings.FileName} names no key for patches.");
        var patch = File.ReadAllBytes(path);
        var signature = File.ReadAllBytes(path + ".sig");
        using var key = ECDsa.Create();
        key.ImportFromPem(publicKey);
        if (!key.VerifyData(patch, signature, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence))
            throw new CryptographicException("Its signature does not fit.");
        Log.Info("发现并开始加载FixData：" + path);
        return patch;
    }

    // Every logout starts the game again in the same process, and a method must not be patched twice.
    private static void Apply(byte[]? patch)
    {
        if (ListUtils.IsSame(patch, applied))
            return;
        var patcher = new Harmony(Owner);

        // Not UnpatchAll: it compares reflection objects, which a garbage collection renews, and then leaves the patch on.
        foreach (var method in patcher.GetPatchedMethods().ToList())
            patcher.Unpatch(method, HarmonyPatchType.All, Owner);
        applied = patch;
        if (patch is not null)
            patcher.PatchAll(Assembly.Load(patch));
    }
}
