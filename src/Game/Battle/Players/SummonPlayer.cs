using System.Numerics;
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;

namespace Vimra.Game;

/// <summary>A ship that comes to help for a while and flies by itself: a friend's, a summoned one, or one of the story.</summary>
public sealed class SummonPlayer : Player
{
    /// <summary>Whether the ship is leaving.</summary>
    public bool m_IsOut;

    /// <summary>The ship that this friend has summoned; null for none.</summary>
    [NotCopied]
    public SummonPlayer? m_SummonShip;

    /// <summary>The friend that has summoned this ship; null for all other ships.</summary>
    [NotCopied]
    public SummonPlayer? m_ParentPlayer;

    /// <summary>Seconds that a summoned ship stays.</summary>
    public float m_SummonShowTime;

    /// <summary>The time at which a summoned ship leaves.</summary>
    public double m_ShowTime;

    /// <summary>The depth of the middle one of the three lanes behind each other, to which the ship keeps.</summary>
    public float m_OrgZ;

    /// <summary>The lane in which the ship flies: -1 for the near one, 0 for the middle, 1 for the far one.</summary>
    public int m_ShowIndex;

    /// <summary>The distance between two lanes.</summary>
    public float m_MovePosZ;

    /// <summary>The time of the next change of lane.</summary>
    public double m_CoolTime;

    /// <summary>Seconds between two changes of lane.</summary>
    public float m_MoveCoolTime;

    /// <summary>The chance of a change of lane in percent.</summary>
    public float m_MoveRan;

    /// <summary>The factor on the ship's speed.</summary>
    public float m_MoveScale;

    public override void Init()
    {
        base.Init();
        dirPosition = default;
    }

    /// <param name="type"><c>Null</c> for a ship of the story.</param>
    public void SetData(SHIP_DATA value, PLAYER_TYPE type)
    {
        SetData(value, isSquard: false);
        data.type = type;
        m_Target = null;
        m_IsOut = false;
        var tuning = PLAY_DATA.ins.dataSystem;
        m_MoveCoolTime = tuning.GetSeconds("FriendShipMoveCoolTime", 5000);
        m_MoveRan = tuning.GetValue("FriendShipMoveRan", 20);
        m_MovePosZ = tuning.GetValue("FriendShipMovePosZ", 20);
        m_MoveScale = tuning.GetShare("FriendShipSpeedPer", 30);
        m_BoundPer = tuning.GetShare("FriendShipBoundPer", 40);
        PlayManager.ins.mgrUI.aim.SetPlayHalf(this);
        if (type != PLAYER_TYPE.Null)
            objCol.tran.Tag = type == PLAYER_TYPE.Friend ? Utility.FRIEND : Utility.SUMMONPLAYER;
    }

    public override void UpdateMove()
    {
        MoveSpeed *= m_MoveScale;
        beforeX = tran.LocalPosition.X;
        if (!is_intro)
        {
            if (IsSummoned && m_ShowTime < GetTime())
            {
                OuttroMotion();
                return;
            }
            Fly(GetSmoothDeltaTime());
        }
        PlayManager.ins.mgrUI.m_UISummonInfo.SetUserHpShild(data, this);
    }

    public override void IntroMotion(bool isWaveCreatecall)
    {
        // A summoned ship that was lost is replaced by a new one.
        if (IsSummoned && data.hp <= 0)
        {
            data.hp = data.hpmax;
            data.shield = data.shieldmax;
        }
        m_IsOut = false;
        is_intro = true;
        SetActive(true);
        CancelCall(endOutro);
        InitShot();
        RefreshAutoY();
        tranAct.LocalPosition = new Vector3(0, DrawnAbove, 0);
        tranAct.LocalRotation = Quaternion.Identity;
        FlyToPlace();
        After(SecondsToSettle, this, endIntro);
        After(SecondsToBrake, this, static it => it.EndBoost());
        After(SecondsToArrive, this, static it => it.PlayIntro());
        if (IsSummoned)
            m_ShowTime = GetTime() + m_SummonShowTime;
        if (data.type == PLAYER_TYPE.SummonPlayer)
            SoundManager.Instance.PlayShotSound(
                tran.Position,
                volume: 1,
                ArrivalSound,
                agent: null,
                isDistanceCheck: false,
                isAmbient: false
            );
    }

    /// <summary>Flies in to help the lead, with a sound at the lead's place.</summary>
    public void Join()
    {
        FlyIn();
        SoundManager.PlayAt(data_ship.Sound_ShipEnter, PlayManager.ins.player!.tran.Position, obj);
    }

    public override void OuttroMotion() => Leave(new Vector3(WayAside, 0, 0));

    /// <summary>Leaves to the side and backwards, after its special skill.</summary>
    public void PartyOuttroMotion() => Leave(new Vector3(PlayManager.ins.mgrCon.MOVE_MAX, 0, -WayBack));

    /// <summary>Fires its special skill, then leaves.</summary>
    public void Vimra()
    {
        SetSkillAction(VimraOuttroMotion);
        SetSkill(data_ship.vimra_skill, m_Target);
    }

    /// <summary>Leaves after a moment, while its button counts down.</summary>
    public void VimraOuttroMotion() =>
        PlayManager.ins.StartRoutine(
            VimraOuttroMotionTime(PLAY_DATA.ins.dataSystem.GetSeconds("FriendShipOutTime", 0))
        );

    const int ArrivalSound = 2050;

    // From the start of the arrival: when the engines calm down, the ship is at its place, and it takes part in the fight.
    const float SecondsToBrake = 0.8f;
    const float SecondsToArrive = 1;
    const float SecondsToSettle = 1.6f;

    const float SecondsToLeave = 2;

    /// <summary>How far above its place the ship is drawn while it arrives. EndBoost lets it sink.</summary>
    const float DrawnAbove = 25;

    // The way by which a ship leaves, and how far back it flies after its special skill.
    const float WayAside = 150;
    const float WayBack = 200;

    // Degrees: the two rolls of an arrival, and how far a ship that leaves leans, within some seconds.
    const float ArrivalRolls = -720;
    const float LeavingLean = 80;
    const float SecondsToLean = 0.5f;

    /// <summary>Where a ship of this type flies, in the space of the stage.</summary>
    (float Height, float Depth) PlaceToFly =>
        data.type switch
        {
            PLAYER_TYPE.Friend => (25, 150),
            PLAYER_TYPE.FriednSummonPlayer => (42, 160),
            PLAYER_TYPE.SummonPlayer => (-10, 180),
            _ => (25, 0),
        };

    bool IsSummoned => data.type is PLAYER_TYPE.SummonPlayer or PLAYER_TYPE.FriednSummonPlayer;

    /// <summary>Rolls to the ship's place, with burning engines.</summary>
    void FlyToPlace()
    {
        var (height, depth) = PlaceToFly;
        dirPosition.X = PlayManager.ins.mgrCam.tranCamStage.Position.X;
        // The story has set the place of its ships before.
        if (data.type != PLAYER_TYPE.Null)
        {
            dirPosition.Y = height;
            dirPosition.Z = depth;
        }
        m_ShowIndex = 0;
        m_OrgZ = dirPosition.Z;
        Tween.Cancel(obj);
        Tween.Move(obj, new Vector3(0, height, depth), SecondsToArrive, Ease.OutQuart);
        Tween.Spin(objAct, Vector3.UnitZ, ArrivalRolls, SecondsToArrive, Ease.OutQuart);
        var design = DESIGN_VALUES.ins;
        shipModel!.SetParticleSize(design.RATE_CHANGE_BOOSTER);
        shipModel.SetThrotValue(design.THROTTLE_BOOSTER * design.RATE_CHANGE_BOOSTER);
    }

    IEnumerator<Wait> VimraOuttroMotionTime(float actionTime)
    {
        var button = PlayManager.ins.mgrUI.status.btnFriendSummon;
        for (float passed = 0; passed < actionTime; passed += GetDeltaTime())
        {
            button.SetSummonTime(1 - passed / actionTime);
            yield return Wait.Frame;
            if (IsDestroyed)
                yield break;
        }
        button.SetSummonTime(0);
        PartyOuttroMotion();
    }

    void Fly(float passed)
    {
        var aim = PlayManager.ins.mgrUI.aim;
        if (m_Target.OrNull() is { } old && !aim.CheckAim(old, this, isList: false, UIAim.Normal))
            m_Target = null;
        m_Target = m_Target.OrNull() ?? aim.GetTargetSummon(this, UIAim.Normal);
        FriendAutoMove();

        float share = MoveSpeed * passed;
        Approach(share * data_ship.auto_speed_rate * AutopilotHaste, share);
        Bank(passed, back: 5);
        if (!is_target)
            return;
        rot_aim_dir = Quaternion.Identity;
        if (m_Target.OrNull() is { } target && Option(OP_KEY.IS_ROT) != 0)
        {
            tranAct.LookAt(target.GetTargetPos());
            rot_aim_dir = tranAct.LocalRotation;
        }
        TurnGuns(rot_aim_dir, passed);
    }

    /// <summary>Keeps beside the lead, and changes the lane now and then.</summary>
    void FriendAutoMove()
    {
        if (PlayManager.ins.player.OrNull() is { is_intro: false } lead)
            dirPosition.X = lead.tran.LocalPosition.X;
        var place = tran.LocalPosition;
        if (MathF.Abs(place.Z - dirPosition.Z) > 1 || MathF.Abs(place.Y - dirPosition.Y) > 1 || m_CoolTime > GetTime())
            return;
        m_CoolTime = GetTime() + m_MoveCoolTime;
        if (PlayManager.Dice.Between(0, 100) > m_MoveRan)
            return;
        m_ShowIndex =
            m_ShowIndex != 0 ? 0
            : PlayManager.Dice.Next() < 0.5f ? 1
            : -1;
        dirPosition.Z = m_OrgZ + m_ShowIndex * m_MovePosZ;
    }

    /// <summary>Turns off to the side and leaves.</summary>
    /// <param name="way">The way from the left half of the field; mirrored from the right half.</param>
    void Leave(Vector3 way)
    {
        if (m_IsOut)
            return;
        m_SummonShip.OrNull()?.OuttroMotion();
        is_intro = m_IsOut = true;
        m_Target = null;
        bool isLeft = tran.Position.X < PlayManager.ins.mgrCam.tranCamStage.Position.X;
        var goal = tran.Position + way with { X = isLeft ? way.X : -way.X };
        Tween.Cancel(obj);
        Tween.Spin(objAct, Vector3.UnitZ, isLeft ? LeavingLean : -LeavingLean, SecondsToLean);
        FlyTo(goal, SecondsToLeave, Ease.OutQuart);
        HideSkillFunction(isListReset: true);
        CancelCall(endIntro);
        After(SecondsToLeave + 0.1f, this, endOutro);
        PlayManager.ins.mgrUI.m_UISummonInfo.Hide(data.type);
    }
}
