namespace Vimra.Packer;

// Bosses, and what can be shot off them.
static partial class Enemies
{
    /// <summary>The bosses of chapters, in the order in which they are met.</summary>
    static Kind[] Bosses =>
        [
            Boss(EnemyKind.Carillon) with
            {
                Name = "The ninth bell",
                Size = 165,
                Hull = 3400,
                Shield = 400,
                Power = 17,
                Course = Course.SwingsLikeABell,
                Rules = BossRules(answers: "431-435", changes: "307-308_305-306", phases: "301-304"),
            },
            Boss(EnemyKind.OldBurr) with
            {
                Name = "The old Burr",
                Model = "Burr",
                Size = 1450,
                Hull = 6600,
                Shield = 800,
                Power = 19,
                Course = Course.StaysUntilItFalls,
                Rules = BossRules(answers: "441-444_436-438_446-447", changes: "114_314-315", phases: "311-313"),
            },
            Boss(EnemyKind.Teasel) with
            {
                Size = 175,
                Hull = 7150,
                Shield = 1200,
                Power = 20,
                Course = Course.StaysUntilItFalls,
                Gun = EnemyGuns.Teasel,
                Rules = BossRules(answers: "451-453", changes: "321-322_326-327", phases: "323-325"),
            },
            Boss(EnemyKind.Atlas) with
            {
                Size = 84,
                Hull = 5400,
                Shield = 1000,
                Power = 20,
                Course = Course.ComesNear,
                Rules = BossRules(answers: "461-467", changes: "331-332_336-337", phases: "333-335"),
            },
            Boss(EnemyKind.Pharos) with
            {
                Size = 84,
                Hull = 8400,
                Shield = 900,
                Power = 15,
                Course = Course.StandsAcross,
                Rules = BossRules(answers: "345-349", changes: "341", phases: "342-344"),
            },
            Boss(EnemyKind.Emperor) with
            {
                Size = 300,
                Hull = 7350,
                Shield = 900,
                Power = 20,
                Course = Course.ComesNear,
                Rules = BossRules(answers: "471-473_436-438_475-479", changes: "354-357", phases: "351-353"),
            },
            Boss(EnemyKind.Garland) with
            {
                Name = "The lost convoy",
                Size = 104,
                Hull = 7300,
                Shield = 1200,
                Power = 13,
                Course = Course.StaysUntilItFalls,
                Rules = BossRules(answers: "481-486", changes: "361_365-366", phases: "362-364"),
            },
            Boss(EnemyKind.Selenite) with
            {
                Size = 98,
                Hull = 8450,
                Shield = 1800,
                Power = 17,
                Course = Course.StandsAcross,
                Rules = BossRules(answers: "491-494", changes: "375-378_371", phases: "372-374"),
            },
        ];

    /// <summary>Parts that can be shot off bosses. Those on a mount grow with their carrier.</summary>
    static Kind[] Parts =>
        [
            Part(EnemyKind.Clapper) with
            {
                Name = "Small bell",
                Model = "Chime",
                Size = 330,
                Hull = 190,
                Power = 11,
                Gun = EnemyGuns.SmallBell,
                Rules = [EnemyHabits.IsCounted],
                Score = 600,
            },
            Part(EnemyKind.Spine) with
            {
                Model = "Mite",
                Size = 320,
                Hull = 170,
                Power = 6,
                Gun = EnemyGuns.Spine,
                Score = 500,
                Drops = [Drop.Credits],
            },
            Part(EnemyKind.Mirror) with
            {
                Model = "Beacon",
                Size = 320,
                Hull = 400,
                IsHeavy = true,
                Shield = 100,
                Power = 9,
                Gun = EnemyGuns.Mirror,
                Rules = [EnemyHabits.MendsBoss],
                Think = 16000,
                Score = 800,
            },
            Part(EnemyKind.Wagon) with
            {
                Model = "Crate",
                Size = 1040,
                Hull = 300,
                IsHeavy = true,
                Power = 12,
                Course = Course.Beside,
                Gun = EnemyGuns.Wagon,
                Score = 600,
            },
            Part(EnemyKind.Knot) with
            {
                Model = "Druse",
                Size = 73,
                Hull = 840,
                IsHeavy = true,
                Shield = 200,
                Power = 12,
                Gun = EnemyGuns.Knot,
                Rules = [EnemyHabits.WakesWithoutShield],
                Score = 900,
            },
            Part(EnemyKind.Eye) with
            {
                Model = "Mine",
                Size = 930,
                Hull = 500,
                IsHeavy = true,
                Power = 12,
                Gun = EnemyGuns.Eye,
                Rules = [EnemyHabits.RagesWithBoss],
                Score = 600,
                Drops = [Drop.Credits],
            },
            Part(EnemyKind.Thorn) with
            {
                Model = "Dart",
                Size = 1300,
                Hull = 400,
                IsHeavy = true,
                Power = 11,
                Course = Course.Beside,
                Gun = EnemyGuns.Spine,
                Score = 500,
                Drops = [Drop.Credits],
            },
            // The stray bell's, each to be worn down over several flights past.
            Part(EnemyKind.Jingle) with
            {
                Name = "Small bell",
                Model = "Chime",
                Size = 330,
                Hull = 365,
                IsHeavy = true,
                Power = 27,
                Gun = EnemyGuns.SmallBell,
                Rules = [EnemyHabits.SleepsUntilPassed],
                Think = 400,
                Score = 600,
            },
        ];

    /// <summary>The same bosses in operations, where they fight by other rules.</summary>
    static Kind[] BossesOfOperations =>
        [
            // Alone it uses all the room there is: it charges down a lane, and comes back from behind.
            Boss(EnemyKind.Duellist) with
            {
                Name = "The old Burr",
                Model = "Burr",
                Size = 1450,
                Hull = 5300,
                Shield = 700,
                Power = 18,
                Course = Course.Duels,
                Rules = BossRules(changes: "381-382", phases: "383-385"),
                Think = 700,
            },
            // Nothing hurts it as long as small bells hang on it. It doesn't move: the squad flies past.
            Boss(EnemyKind.Stray) with
            {
                Name = "The ninth bell",
                Model = "Carillon",
                Size = 200,
                Hull = 1070,
                Shield = 100,
                Power = 36,
                Course = Course.StaysUntilItFalls,
                Gun = 0,
                Rules = BossRules(changes: "521-524", phases: "525-527"),
                Think = 500,
            },
            // Closed as long as its thorns are there
            Boss(EnemyKind.Overgrown) with
            {
                Name = "Teasel",
                Model = "Teasel",
                Size = 175,
                Hull = 5050,
                Shield = 800,
                Power = 20,
                Course = Course.StaysUntilItFalls,
                Gun = EnemyGuns.Teasel,
                Rules = BossRules(changes: "392-399", phases: "389-391"),
                Think = 600,
            },
        ];
}
