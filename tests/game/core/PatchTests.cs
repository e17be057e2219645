/*
 * Checks which patch assemblies PatchLoader accepts and that an accepted one takes effect once.
 * Each test publishes a patch, its signature and a version file into its own folder, loads that
 * folder and then calls TimesPatched, which gives 0 until the patch adds 1. The key pair is new
 * for each test, and its public half goes into ProgramSettings before anything is loaded. A patch
 * changes the running process, so Dispose has to undo it for the next test.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using HarmonyLib;

namespace Tideward.Tests;

public sealed class PatchTests : WorldTest
{
    /// <summary>
    /// Built once and shared, as the bytes don't depend on the key; only the signature does.
    /// </summary>
    private static readonly byte[] Patch = BuildPatchThatAddsOne();

    private readonly string folder = TestFolder.Create();
    private readonly ECDsa publisher = ECDsa.Create(ECCurve.NamedCurves.nistP256);

    public PatchTests() => ProgramSettings.Current = new() { patchPublicKey = publisher.ExportSubjectPublicKeyInfoPem() };

    /// <summary>
    /// Harmony redirects the method itself. If the JIT inlined the body into a caller, that caller
    /// would go on seeing 0.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static int TimesPatched() => 0;

    public override void Dispose()
    {
        // Loading a fresh folder without a patch takes the last one off; otherwise the next test
        // would start from 1.
        PatchLoader.Load(TestFolder.Create());
        ProgramSettings.Current = new();
        publisher.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The game stands between 1139999 and 1140000: the first is too old for a patch file, yet
    /// passes for an override. A line break after the number does no harm, but a version that isn't
    /// a number stops the patch.
    /// </summary>
    [Theory]
    [InlineData(PatchLoader.PatchFile, "1140000", 1)]
    [InlineData(PatchLoader.OverrideFile, "1140001\n", 1)]
    [InlineData(PatchLoader.PatchFile, "1139999", 0)]
    [InlineData(PatchLoader.OverrideFile, "1139999", 1)]
    [InlineData(PatchLoader.PatchFile, "newest", 0)]
    public void A_signed_patch_applies_once_unless_it_is_older_than_the_game_and_no_override(string file, string version, int times)
    {
        Publish(file, version, Patch, publisher);
        PatchLoader.Load(folder);
        // The second load must not stack a second postfix, which would give 2.
        PatchLoader.Load(folder);

        Assert.Equal(times, TimesPatched());
    }

    [Theory]
    [InlineData("altered")]
    [InlineData("signed by a stranger")]
    [InlineData("unsigned")]
    [InlineData("no key")]
    [InlineData("no assembly")]
    public void Anything_else_is_refused(string fault)
    {
        // These three bytes get a valid signature from the publisher, so the refusal has to come
        // from loading them as an assembly.
        var bytes = fault == "no assembly" ? [1, 2, 3] : Patch;
        var path = Publish(PatchLoader.PatchFile, "1140000", bytes, fault == "signed by a stranger" ? ECDsa.Create() : publisher);
        // Appended after signing, so the signature no longer matches the file.
        if (fault == "altered")
            File.AppendAllText(path, " ");
        if (fault == "unsigned")
            File.Delete(path + ".sig");
        if (fault == "no key")
            ProgramSettings.Current = new();

        PatchLoader.Load(folder);

        Assert.Equal(0, TimesPatched());
        Assert.Contains("refused", Assert.Single(TakeErrors()));
    }

    private string Publish(string file, string version, byte[] patch, ECDsa signer)
    {
        var path = Path.Combine(folder, file);
        File.WriteAllText(Path.Combine(folder, "version.txt"), version);
        File.WriteAllBytes(path, patch);
        // Signs the same bytes that are written, in DER form. The loader looks for the signature
        // beside the patch, under the patch's name plus .sig.
        var signature = signer.SignData(patch, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence);
        File.WriteAllBytes(path + ".sig", signature);
        return path;
    }

    // [HarmonyPatch(typeof(PatchTests), "TimesPatched")] class Fix { static int Postfix(int result) => result + 1; }
    private static byte[] BuildPatchThatAddsOne()
    {
        var assembly = new PersistedAssemblyBuilder(new AssemblyName("Fix"), typeof(object).Assembly);
        var type = assembly.DefineDynamicModule("Fix").DefineType("Fix", TypeAttributes.Public);
        var target = typeof(HarmonyPatch).GetConstructor([typeof(Type), typeof(string)])!;
        type.SetCustomAttribute(new CustomAttributeBuilder(target, [typeof(PatchTests), nameof(TimesPatched)]));
        // Harmony treats a postfix that returns the type of its first parameter as a pass-through:
        // it is given the result, and what it returns takes that result's place.
        var postfix = type.DefineMethod("Postfix", MethodAttributes.Public | MethodAttributes.Static, typeof(int), [typeof(int)]);
        postfix.DefineParameter(1, ParameterAttributes.None, "result");
        var code = postfix.GetILGenerator();
        Array.ForEach([OpCodes.Ldarg_0, OpCodes.Ldc_I4_1, OpCodes.Add, OpCodes.Ret], code.Emit);
        type.CreateType();
        var bytes = new MemoryStream();
        assembly.Save(bytes);
        return bytes.ToArray();
    }
}
