using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Gives tests a few sounds of a battle, all of the same height.</summary>
public abstract class EffectSoundTest : SoundGameTest
{
    // Sounds, by their rows. Those that hum go on for ever.
    protected const int Blast = 1;
    protected const int Hum = 2;
    protected const int BlastWithVariant = 3;
    protected const int WithoutFile = 4;
    protected const int HumAboveMusic = 5;
    protected const int Unknown = 9;

    protected readonly Node owner;

    protected EffectSoundTest()
    {
        owner = new Node("owner");
        AddSound("SE_Blast_Big", 1, 0.5f);
        AddSound("SE_Blast_Big01", 1, 0.5f);
        AddSound("SE_Hum", 0.5f, 0.5f);
        SetSounds(
            $"""
            Id,SoundName,LoopCount,SoundMaxDistant,RandomCount,is_BGM_Mute
            {Blast},SE_Blast_Big,0,100,,
            {Hum},SE_Hum,-1,100,,
            {BlastWithVariant},SE_Blast_Big,0,100,1,
            {WithoutFile},SE_Missing,0,100,,
            {HumAboveMusic},SE_Hum,-1,100,,1
            90001,SE_Hum,0,,,
            90002,SE_Press,0,,,
            """
        );
    }

    /// <summary>Plays a sound for the owner; null if it isn't played.</summary>
    /// <param name="check">Whether only a sound near the lead ship is played.</param>
    /// <param name="ambient">Whether the sound belongs to the place.</param>
    protected AudioObject? Play(
        int id,
        float distance = 0,
        bool check = true,
        bool ambient = false,
        float volume = 1
    ) => Sounds.PlayShotSound(new Vector3(0, 0, distance), volume, id, owner, check, ambient).OrNull();
}
