using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>How large the player sees enemies and their shots: pixels of a picture that is 720 wide.</summary>
public sealed class Sights
{
    /// <summary>The smallest width of each enemy in its fight.</summary>
    public Dictionary<string, float> Enemies { get; set; } = [];

    /// <summary>The average width of each kind of shot, half way to the ships.</summary>
    public Dictionary<string, float> Shots { get; set; } = [];

    /// <summary>
    /// Averages over all pictures: the number of enemies, the width of them and of bosses, and the number of shots that fly
    /// at the squad.
    /// </summary>
    public float Crowd { get; set; }
    public float Width { get; set; }
    public float GreatWidth { get; set; }
    public float Fire { get; set; }

    internal void Note(PlayManager battle)
    {
        var eye = battle.mgrCam.camStage;
        Count(battle, eye);
        foreach (var it in battle.mgrEnemy.list)
            if (
                it != null
                && IsFighting(it)
                && (it.enemy_mother.OrNull() is not { } carrier || IsFighting(carrier))
                && PLAY_DATA.CheckInDisplay(it.GetTargetPos(), eye)
            )
            {
                string name = it.data_enemy!.name;
                Enemies[name] = Math.Min(
                    Enemies.GetValueOrDefault(name, float.MaxValue),
                    WidthOf(it.shipModel!.Look) * PixelsAt(it.GetTargetPos(), eye)
                );
            }
        float lead = battle.player!.tran.Position.Z;
        foreach (var it in Loose(battle))
            if (
                !it.is_player
                && it.Node.IsActive
                && IsHalfWay(it, lead)
                && it.Node.GetBelow<Shot>() is { } shot
                // In a great battle some fly past behind the camera.
                && PixelsAt(it.Node.Position, eye) is < float.MaxValue and var pixels
            )
            {
                int nth = passed[it.strKey] = passed.GetValueOrDefault(it.strKey) + 1;
                float mean = Shots.GetValueOrDefault(it.strKey);
                Shots[it.strKey] = mean + (2 * shot.Radius * pixels - mean) / nth;
            }
    }

    /// <summary>The seconds for which the player has seen a shot.</summary>
    public float SecondsOf(Bullet shot) =>
        sinceWhen.TryGetValue(shot, out int since) ? (float)(pictures - since) / PicturesASecond : 0;

    /// <summary>All bullets that hang on nothing, also those that wait for their next flight.</summary>
    internal static IEnumerable<Bullet> Loose(PlayManager battle)
    {
        foreach (var it in battle.mgrBullet.tranObjects.Children)
            if (it.Get<Bullet>() is { } shot)
                yield return shot;
    }

    /// <summary>The number of pictures that are noted in a second.</summary>
    public const int PicturesASecond = 15;

    readonly Dictionary<string, int> passed = [];

    // Shots in the picture, and the picture in which each was first seen.
    readonly Dictionary<Bullet, int> sinceWhen = [];

    int pictures,
        seen,
        greats;

    void Count(PlayManager battle, Camera eye)
    {
        int crowd = 0,
            fire = 0;
        foreach (var it in battle.mgrEnemy.list)
        {
            if (
                it.OrNull()
                    is not {
                        IsOnField: true,
                        data_enemy: { Type_enemy: 0 } row,
                        data.hp: > 0,
                        actType: Enemy.ACT.BATTLE or Enemy.ACT.INTRO
                    }
                || it.enemy_mother != null
                || it.shipModel.OrNull()?.Look.OrNull() is not { } look
                || !PLAY_DATA.CheckInDisplay(it.GetTargetPos(), eye)
            )
                continue;
            float width = WidthOf(look) * PixelsAt(it.GetTargetPos(), eye);
            if (row.IsGreat)
                GreatWidth += (width - GreatWidth) / ++greats;
            else
            {
                crowd++;
                Width += (width - Width) / ++seen;
            }
        }
        foreach (var it in Loose(battle))
        {
            if (it.is_player || !it.Node.IsActive || !PLAY_DATA.CheckInDisplay(it.tran.Position, eye))
            {
                sinceWhen.Remove(it);
                continue;
            }
            sinceWhen.TryAdd(it, pictures);
            if (it.tran.Position.Z > battle.player!.tran.Position.Z)
                fire++;
        }
        pictures++;
        Crowd += (crowd - Crowd) / pictures;
        Fire += (fire - Fire) / pictures;
    }

    static bool IsFighting(Enemy it) => it is { actType: Enemy.ACT.BATTLE, IsOnField: true, is_target_doing: true };

    static bool IsHalfWay(Bullet it, float lead) =>
        Math.Abs((it.vecStart.Z - it.Node.Position.Z) / (it.vecStart.Z - lead) - 0.5f) < 0.05f;

    /// <summary>The largest of its sides; seen from behind and above, half of its length shows.</summary>
    static float WidthOf(ModelLook it)
    {
        var size = it.Model.Max - it.Model.Min;
        ref readonly var place = ref it.Node.Matrix;
        return Math.Max(Math.Max(size.X, size.Y), size.Z / 2) * new Vector3(place.M11, place.M12, place.M13).Length();
    }

    /// <summary>The pixels that one unit takes at a place.</summary>
    static float PixelsAt(Vector3 place, Camera eye) =>
        eye.ToCanvas(place, out var one) && eye.ToCanvas(place + eye.Node.Right, out var other)
            ? Vector2.Distance(one, other)
            : float.MaxValue;
}
