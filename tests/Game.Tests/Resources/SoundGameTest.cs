using System.Buffers.Binary;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>
/// A game whose sounds are constant heights instead of tones, so that a single sample tells what plays and how loud.
/// </summary>
public abstract class SoundGameTest : GameTest, IAssetStore, ISoundScene
{
    protected readonly RecordingOutput Heard = new();
    readonly Dictionary<string, byte[]> files = new(StringComparer.OrdinalIgnoreCase);

    protected static SoundManager Sounds => SoundManager.Instance;

    protected SoundGameTest()
    {
        files["sounds/AudioObject.xml"] =
            "<AudioObject name='AudioObject'><AudioSource name='m_AudioSource' rollOff='linear'/></AudioObject>"u8.ToArray();
        files["ui/button.xml"] = "<ButtonObject name='btn' size='10,10'/>"u8.ToArray();
        Template.AddComponents(typeof(PLAY_DATA).Assembly);
        Assets.Mount(this);
        Mixer.Output = Heard;
        SoundManager.Scene = this;
        new Node("registry").Add<PLAY_DATA>();
    }

    public override void Dispose()
    {
        SoundManager.Scene = null;
        Assets.Unmount(this);
        base.Dispose();
    }

    /// <summary>Adds a sound whose samples all have the same height.</summary>
    /// <param name="height">The height of the samples, from 0 to 1.</param>
    protected void AddSound(string name, float seconds, float height, string ending = ".wav")
    {
        // A WAV file with one channel and 16 bits a sample. Its header takes 44 bytes; fields that the game doesn't read stay 0.
        byte[] file = new byte[44 + (int)(seconds * Mixer.Rate) * 2];
        "RIFF____WAVEfmt "u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 1);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), Mixer.Rate);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), file.Length - 44);
        for (int at = 44; at < file.Length; at += 2)
            BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(at), (short)(height * short.MaxValue));
        files[$"sounds/{name}{ending}"] = file;
    }

    protected void SetSounds(string table)
    {
        Tables["SoundData"] = table;
        PLAY_DATA.ins.dataSound.Init();
    }

    /// <summary>Lets seconds pass and tells the height of the last sample.</summary>
    protected float Hear(float seconds)
    {
        Step((int)MathF.Round(seconds * 64));
        float last = Heard.Samples[^1];
        Heard.Samples.Clear();
        return last;
    }

    public bool IsBattle { get; set; } = true;
    public bool IsSilent { get; set; }
    public Vector3 Lead { get; set; }
    public SideType MusicSide { get; set; }

    bool IAssetStore.Has(string path) => files.ContainsKey(path);

    byte[]? IAssetStore.Read(string path) => files.GetValueOrDefault(path);

    IEnumerable<string> IAssetStore.Names => files.Keys;
}
